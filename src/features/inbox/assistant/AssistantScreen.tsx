/*
 * Lists the assistant's calls as task cards, live ones first, beneath an introduction with a
 * button for a new call and the preferences. Calls come from the workspace store and pass through
 * `liveTasksFirst` before the list draws them. Until the state has been read, the list is kept
 * empty, so that its empty component can show a spinner in place of the cards. The notice slot is
 * there in either case, while the introduction waits for loading to end.
 */
import { Stack } from 'expo-router';
import { useMemo, useState, type ReactNode } from 'react';
import { FlatList, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { AssistantMark, MinimizedCallBanner, WorkspaceNoticeSlot } from '@/features/call';
import { AssistantCallButton } from '@/features/dialer';
import { manageNumbersHeaderRight, useSectionOptions } from '@/features/sections';
import { Pressable } from '@/platform/pressable';
import { useLocalDayClock } from '@/presentation';
import { DynamicText, Glyph, LoadingIndicator, Panel, useTheme, useTokens } from '@/ui';
import { neverRead, useVizezState, useWorkspaceActions, useWorkspaceSelector } from '@/workspace';
import { liveTasksFirst, personaLine } from './assistantPage';
import { AssistantTask } from './AssistantTask';

/**
 * Shared by the banner and the list's content, so that both keep the same centred width of at most
 * 720 on a wide screen.
 */
const column = { width: '100%', maxWidth: 720, alignSelf: 'center' } as const;

/** The assistant's settings stand beside this feature, so the shell hands their list in. */
type Props = { preferences: ReactNode };

/** The way into a new assistant call, and the calls that the assistant has made. */
export function AssistantScreen({ preferences }: Props) {
  const { s } = useTheme();
  const { colors, space } = useTokens();
  const { bottom } = useSafeAreaInsets();
  const options = useSectionOptions({
    title: 'Assistant',
    headerShown: true,
    headerTransparent: false,
    headerRight: manageNumbersHeaderRight,
  });
  // State that was never read counts as loading too. Without that, "No assistant calls yet" could
  // show before anything is known.
  const loading = useVizezState((vizez) => vizez.loading || neverRead(vizez));
  const calls = useWorkspaceSelector((workspace) => workspace.assistantCalls);
  // Calls already in the store are held back while loading. The memo keeps the same array between
  // renders, so the list sees new data only when the calls or the loading state change.
  const tasks = useMemo(() => (loading ? [] : liveTasksFirst(calls)), [calls, loading]);
  const today = useLocalDayClock();
  const { setScroll } = useWorkspaceActions();
  // The minimized call's banner stands outside the list and stays put while the cards scroll; the
  // notice slot is in the list's header and scrolls away with it.
  return (
    <View style={{ flex: 1, backgroundColor: colors.groupedBackground }}>
      <Stack.Screen options={options} />
      <View style={column}>
        <MinimizedCallBanner />
      </View>
      <FlatList
        ref={setScroll}
        data={tasks}
        keyExtractor={({ id }) => id}
        renderItem={({ item }) => <AssistantTask call={item} now={today} />}
        ListHeaderComponent={
          <View style={s.assistantScreen}>
            <WorkspaceNoticeSlot />
            {!loading && <Introduction preferences={preferences} />}
          </View>
        }
        ListEmptyComponent={loading ? <Loading /> : <NoTasks />}
        contentContainerStyle={[s.content, column, { paddingBottom: bottom + space.xxl }]}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        initialNumToRender={6}
        windowSize={7}
      />
    </View>
  );
}

/**
 * Drawn as part of the list's header. Whether the preferences are open is kept here, so it starts
 * closed again if loading returns and unmounts this.
 */
function Introduction({ preferences }: Props) {
  const { s } = useTheme();
  const { colors, ripple } = useTokens();
  const { open } = useWorkspaceActions();
  const persona = useVizezState((vizez) => personaLine(vizez.assistantPersona));
  const [expanded, setExpanded] = useState(false);
  // The persona line and the handed-in preferences are mounted only while expanded, so closing
  // them drops any state they hold themselves.
  return (
    <>
      <View style={s.assistantIntro}>
        <DynamicText style={s.assistantIntroText}>
          Ask your assistant to make a call and report back.
        </DynamicText>
        <AssistantCallButton onPress={() => open('assistant')} />
      </View>
      <View style={s.sectionTop}>
        <DynamicText role="heading" style={[s.sectionTitle, s.grow]}>
          Recent activity
        </DynamicText>
        <Pressable
          role="button"
          aria-label="Assistant preferences"
          aria-expanded={expanded}
          onPress={() => setExpanded(!expanded)}
          android_ripple={{ color: ripple, foreground: true }}
          style={[s.preferencesAction, { overflow: 'hidden' }]}
        >
          <Glyph name="tune" size={18} color={colors.label} />
          <DynamicText style={s.preferencesActionText}>Preferences</DynamicText>
        </Pressable>
      </View>
      {expanded && (
        <View style={s.assistantIntro}>
          <DynamicText style={s.body}>{persona}</DynamicText>
          {preferences}
        </View>
      )}
    </>
  );
}

function Loading() {
  return (
    <View style={useTheme().s.assistantEmpty}>
      <LoadingIndicator size="small" />
    </View>
  );
}

/**
 * Takes the spinner's place once loading has ended and there is still no call to list.
 */
function NoTasks() {
  const { s } = useTheme();
  return (
    <Panel style={[s.assistantEmpty, { backgroundColor: useTokens().colors.cell }]}>
      <AssistantMark size={32} />
      <DynamicText style={s.rowTitle}>No assistant calls yet</DynamicText>
      <DynamicText style={[s.body, { textAlign: 'center' }]}>
        Planned calls and their outcomes will appear here.
      </DynamicText>
    </Panel>
  );
}
