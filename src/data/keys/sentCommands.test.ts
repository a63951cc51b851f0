/*
 * Checks that changes started together for one identity don't overwrite each other: without taking
 * turns, both would read the same stored list and the last write would lose the other command.
 */
import { sentCalls } from './sentCommands';

test('commands that are sent or answered at once are all kept, and all dropped', async () => {
  const sent = ['+14155550121', '+14155550122'].map((destination) => ({
    accountId: 'maya',
    lineId: 'line',
    destination,
    objective: 'Book a table',
    requestId: destination,
    until: Date.now() + 1000,
  }));
  await Promise.all(sent.map((call) => sentCalls.keep('device', call)));
  expect(await sentCalls.read('device')).toEqual(sent);
  await Promise.all(sent.map((call) => sentCalls.drop('device', call)));
  expect(await sentCalls.read('device')).toEqual([]);
});
