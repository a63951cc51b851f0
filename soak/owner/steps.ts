/*
 * Gives the steps that could come next as a list in which a step stands as many times as its
 * weight. A fixed part is there at every moment, and the rest depends on the call on the phone and
 * on the errands still open for the account shown.
 */
import { places } from '../world/accounts';
import {
  answer,
  beCalled,
  beCalledElsewhere,
  beHungUpOn,
  bringHere,
  changeCall,
  dial,
  endACall,
  sendAssistant,
} from './calls';
import { endOffline } from './endOffline';
import type { Moment } from './moment';
import { buyNumber, saveContact } from './numbersAndContacts';
import { blockElsewhere, blockHere } from './settings';
import { leaveTraces, markRead, receiveText, reply, sendText } from './texts';

type Step = (moment: Moment) => unknown;

function switchAccount({ world, phone, place }: Moment): void {
  const { id } = places.find((other) => other !== place)!;
  world.diary.note(`switch to ${id}`);
  phone.accounts.select(id);
}

const tryAgain: Step = ({ errands, phone }) => errands.tryAgain(phone);

/**
 * A count of 0 gives an empty list, which leaves the step out.
 */
const often = (times: number, step: Step) => Array<Step>(times).fill(step);

const always = [
  ...often(5, sendText),
  ...often(3, reply),
  ...often(2, receiveText),
  ...often(2, markRead),
  ...often(2, blockHere),
  ...often(2, beCalled),
  ...often(2, switchAccount),
  blockElsewhere,
  leaveTraces,
  ...often(2, sendAssistant),
  buyNumber,
  ...often(2, saveContact),
  beCalledElsewhere,
  beHungUpOn,
  ...often(2, bringHere),
  endACall,
];

/** What could come next, each as often as it is likely. */
export function possibleSteps({ errands, phone, place }: Moment): Step[] {
  // With an incoming call and no open errand the list has 30 fixed entries, 15 for the call and 30
  // times `answer`, so 30 of 75 are `answer`.
  const { activeCall } = phone.vizez;
  return [
    ...always,
    ...(activeCall
      ? [...often(6, endACall), ...often(2, endOffline), ...often(6, changeCall), dial]
      : often(5, dial)),
    ...often(activeCall?.voiceStatus === 'incoming' ? 30 : 0, answer),
    ...often(errands.open(place).length > 0 ? 12 : 0, tryAgain),
  ];
}
