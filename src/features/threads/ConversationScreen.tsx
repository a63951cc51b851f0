/*
 * Shows the conversation that a route's number and line point to, or a notice when its account is
 * gone for the person. The conversation gathers the line, the contact details, the assignment and
 * the possible actions from hooks, then hands them to two parts: the frame with the bar, and the
 * thread below it. Both parts share the choice of line and a small store that tells whether the
 * thread has scrolled under the bar.
 */
import { Stack } from 'expo-router';
import { useMemo, useState, type ComponentProps } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useAccountTaken } from '@/data';
import { CallingLinePicker, useLineAccount } from '@/features/lines';
import { NativeContentInset } from '@/features/sections';
import { useRouteTexts } from '@/platform/routeTexts';
import { normalizeConversationNumber } from '@/presentation';
import { createStore } from '@/state';
import { EmptyState, useTokens } from '@/ui';
import { useAccountOfPage, useWorkspaceActions, useWorkspaceSelector } from '@/workspace';
import { barCaption, threadCaption } from './bar/threadCaption';
import { ThreadFrame } from './bar/ThreadFrame';
import { RoutedThread } from './RoutedThread';
import { useThreadAssignment } from './threadAssignment';
import { useConversationActions } from './useConversationActions';
import { useConversationDetails } from './useConversationDetails';
import { useKnownLine } from './useLineMark';
import { useReplyLine } from './useReplyLine';
import { useRoutedLine } from './useRoutedLine';

type Params = { number: string; lineId?: string; callId?: string };

/** The conversation with one number on one line, for as long as the owner is in its account. */
export function ConversationScreen() {
  const taken = useAccountTaken();
  // A line that is still known keeps the conversation open even though an account was taken. The
  // choice sits above Conversation so that its hooks don't run while the notice is shown.
  const known = useKnownLine(useRouteTexts<Params>().lineId) !== undefined;
  return taken && !known ? <AccountTaken name={taken} /> : <Conversation />;
}

/** It would go on naming the person and a line that isn't there. */
const withoutHeader = { headerShown: false };

function AccountTaken({ name }: { name: string }) {
  const { navigate } = useWorkspaceActions();
  return (
    <View style={{ flex: 1, backgroundColor: useTokens().colors.background }}>
      <Stack.Screen options={withoutHeader} />
      <EmptyState
        glyph="group"
        title={`You’re no longer in ${name}`}
        detail="Its calls and texts are for its members."
        announcement="alert"
        action={{ label: 'Back to Home', onPress: () => navigate('Inbox') }}
      />
    </View>
  );
}

function Conversation() {
  const params = useRouteTexts<Params>();
  // The number is normalized once, up here, and the hooks and the thread below get that same form.
  const number = normalizeConversationNumber(params.number ?? '');
  const lineId = useRoutedLine(params.lineId, number);
  // This takes the line as the route gives it, not the one worked out above, which may differ when
  // the route names none.
  useAccountOfPage({ lineId: params.lineId });
  const { colors } = useTokens();
  // Only the side insets are applied here, as padding around both the bar and the thread.
  const { left, right } = useSafeAreaInsets();
  const account = useLineAccount();
  const assignment = useThreadAssignment(lineId, number);
  const details = useConversationDetails(number, lineId);
  // Dialling goes to the thread, the remaining actions to the frame.
  const { onDialNumber, ...offers } = useConversationActions(number, lineId, details);
  const { name, lines, activeLine } = details;
  // Favourites are compared by the id of their entry in the names, not by the contact object
  // itself.
  const favourite = useWorkspaceSelector(({ favoriteContacts, vizez }) =>
    favoriteContacts.some((one) => vizez.names.entryOf(one).id === details.contact?.id),
  );
  // The initializer creates the store once for the life of the screen. The thread writes to it and
  // the frame receives it, while this component doesn't read it, so scrolling alone doesn't render
  // the whole conversation again.
  const [lifted] = useState(() => createStore(false));

  const chooseLine = useReplyLine(number, lineId);
  // Without an active line there is no choice to offer, and both the bar and the thread get
  // undefined. The memo keeps the same object between renders as long as its inputs stay the same.
  const lineChoice = useMemo(
    () => activeLine && { value: lineId, lines, onChange: chooseLine },
    [activeLine, chooseLine, lineId, lines],
  );
  const caption = useMemo(() => {
    // This is the caption of the conversation by itself; barCaption then combines it with the
    // assignment.
    const own = threadCaption({
      line: details.historyLine,
      account,
      active: details.activeLine !== undefined,
      loading: details.loading,
      sharedNumber: details.sharedNumber,
      detail: details.detail,
      number: details.separateNumber,
    });
    return barCaption(own, assignment);
  }, [account, assignment, details]);

  return (
    <View
      style={{
        flex: 1,
        paddingLeft: left,
        paddingRight: right,
        backgroundColor: colors.background,
      }}
    >
      <ThreadFrame
        {...offers}
        name={name}
        favourite={favourite}
        caption={caption}
        lineChoice={lineChoice}
        lifted={lifted}
      />
      <NativeContentInset>
        <ConversationThread
          number={number}
          lineId={lineId}
          name={name}
          callId={params.callId}
          lineChoice={lineChoice}
          onDialNumber={onDialNumber}
          onScrolledUnder={lifted.set}
        />
      </NativeContentInset>
    </View>
  );
}

/**
 * The thread's own picker is left out of the props because it is built here from lineChoice, whose
 * type is borrowed from the frame so that the two can't drift apart.
 */
type ConversationThreadProps = Omit<ComponentProps<typeof RoutedThread>, 'linePicker'> &
  Pick<ComponentProps<typeof ThreadFrame>, 'lineChoice'>;

function ConversationThread({ lineChoice, ...thread }: ConversationThreadProps) {
  // With no choice of line the picker stays undefined, and the thread is rendered without one.
  const linePicker = lineChoice && <CallingLinePicker compact {...lineChoice} />;
  return <RoutedThread {...thread} linePicker={linePicker} />;
}
