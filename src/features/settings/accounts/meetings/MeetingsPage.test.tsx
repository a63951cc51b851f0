/*
 * Checks that a host's header is drawn above the meetings list but left out when the route names
 * one meeting. Both views are replaced by plain words, so the order of texts on screen tells which
 * were drawn.
 */
import { render, screen } from '@testing-library/react-native';
import { useLocalSearchParams } from 'expo-router';
import { Text } from 'react-native';
import { MeetingsScreen } from './MeetingsPage';

jest.mock('expo-router', () => ({ useLocalSearchParams: jest.fn() }));
jest.mock('./useMeetings', () => ({ useMeetings: () => ({}) }));
jest.mock('./MeetingsHome', () => ({ MeetingsHome: () => mockText('Home') }));
jest.mock('./MeetingDetail', () => ({ MeetingDetail: () => mockText('Detail') }));

/**
 * Jest lifts the mocks above this line; it works because they call it only while rendering, and
 * the `mock` prefix lets the factories refer to it.
 */
const mockText = (words: string) => <Text>{words}</Text>;

test.each([
  [{}, ['Header', 'Home']],
  [{ meetingId: 'standup' }, ['Detail']],
])('a host’s header stands above the list, not above one meeting: %j', (params, texts) => {
  jest.mocked(useLocalSearchParams).mockReturnValue(params);
  render(<MeetingsScreen header={<Text>Header</Text>} />);
  expect(screen.getAllByText(/./).map(({ props }) => props.children)).toEqual(texts);
});
