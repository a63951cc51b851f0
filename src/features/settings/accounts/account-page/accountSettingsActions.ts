/*
 * Builds what a member can do in a shared account: change their call profile, rename the account
 * or leave it. `accountSettingsActions` ties these to one overview and sends them through the
 * given `ChangeOperations`, while `profileFields` describes the two text fields that save through
 * them. Names and texts come from the overview passed in, so the actions have to be made again
 * when it changes. Profile saves are the exception, as they read the member anew when sent.
 */
import {
  cutText,
  isLastOwner,
  type RedirectedNumber,
  type WorkspaceCallProfile,
  type WorkspaceOverview,
} from '@/domain';
import { changeError, type ChangeOperations } from '@/features/account-switcher';
import type { SettingSaveOptions } from '@/features/settings-kit';
import { haptics } from '@/platform/haptics';
import { callProfileOf, expertiseList, forwardingLeft, meIn } from '@/presentation';
import { showSnackbar } from '@/ui';
import { turnOffFirst } from '../turnOffFirst';

export const longestName = 80;

export type AccountSettingsActions = ReturnType<typeof accountSettingsActions>;

/** What a member does about their own place in the account, and about its name. */
export function accountSettingsActions(
  changes: ChangeOperations,
  overview: WorkspaceOverview,
  /** The member's own numbers that forward to the account. */
  forwarding: readonly RedirectedNumber[] = [],
) {
  const { name } = overview.workspace;
  const me = meIn(overview);
  // An account must keep an owner, so this one fact both withholds `leave` and supplies the note
  // that explains it.
  const lastOwner = me !== undefined && isLastOwner(overview.members, me);

  /** The service takes whole profiles alone, so the rest is that of when the change is sent. */
  const saveProfile = (fields: Partial<WorkspaceCallProfile>) =>
    changes.save((latest) => {
      // The member may have been removed between the tap and the sending. Throwing here stops the
      // command, and `quietly` turns the error into a snackbar.
      const member = meIn(latest);
      if (!member) throw new Error("You aren't in this account.");
      // The changed fields are spread last so that they win. Setting `acceptingCalls` to false
      // keeps the name and expertise found in `latest`.
      const profile = { ...callProfileOf(member), ...fields };
      return { type: 'set_call_profile', membershipId: member.id, profile };
    });

  async function quietly(
    fields: Partial<WorkspaceCallProfile>,
    options?: SettingSaveOptions,
  ): Promise<boolean> {
    // Without a member there is no profile to save, so the field hears false and no message
    // appears.
    if (!me) return false;
    try {
      await saveProfile(fields);
      return true;
    } catch (error) {
      // The field gets the error itself first, since the boolean returned below can't tell it why
      // the save failed.
      options?.onFailed?.(error);
      haptics.reject();
      showSnackbar({ message: changeError(error, "Couldn't save that.") });
      return false;
    }
  }

  // When no forwarding is left, the question shows the effect alone and has no `first` step.
  const forwarded = forwardingLeft(forwarding, name);
  const effect = `You lose ${name}'s numbers and history straight away. Your Personal account stays as it is.`;
  const leave = (membershipId: string) =>
    changes.confirmThen(
      {
        title: `Leave ${name}?`,
        detail: forwarded ? `${effect}\n\n${forwarded.warning}` : effect,
        action: 'Leave',
        first: forwarded && turnOffFirst(forwarded.first),
      },
      { type: 'remove_member', membershipId },
      `You left ${name}.`,
    );

  return {
    me,
    youNote: `When you're away, the assistant asks someone else who is available. What you help with tells it whom to bring in. With no name here, it calls you someone at ${name}.`,
    leave: me && !lastOwner ? () => leave(me.id) : undefined,
    leaveNote: lastOwner ? `Make someone else an owner before you leave ${name}.` : undefined,
    // Every choice but 'away' accepts calls. Unlike the two text saves, this one passes a failure
    // on to its caller as a rejection.
    setAvailability: (choice: string) => saveProfile({ acceptingCalls: choice !== 'away' }),
    // Empty text is allowed here, unlike in `rename`: it clears the name.
    saveCallerName: (text: string, _shown?: string, options?: SettingSaveOptions) =>
      quietly({ name: cutText(text.trim(), longestName) }, options),
    saveExpertise: (text: string, _shown?: string, options?: SettingSaveOptions) =>
      quietly({ expertise: expertiseList(text) }, options),
    async rename(text: string): Promise<boolean> {
      const next = cutText(text.trim(), longestName);
      // Blank text and an unchanged name send nothing. '  ' is trimmed to '' and stops here, so
      // the account can't lose its name.
      if (!next || next === name) return false;
      return changes.apply(
        { type: 'rename', name: next },
        {
          done: `Renamed to ${next}.`,
          undo: { command: { type: 'rename', name }, done: `Renamed back to ${name}.` },
        },
      );
    },
  };
}

/**
 * Gives typed text the form in which the stored list is shown: 'billing,bookings,' becomes
 * 'billing, bookings'. Without it, a saved list would look different from what was typed.
 */
const expertiseText = (typed: string) => expertiseList(typed).join(', ');

export type ProfileField = ReturnType<typeof profileFields>[number];

export function profileFields(
  me: { callProfile?: WorkspaceCallProfile },
  actions: AccountSettingsActions,
) {
  const { name, expertise } = callProfileOf(me);
  return [
    {
      id: 'caller-name',
      glyph: 'person',
      tone: 'labelSecondary',
      label: 'Name callers hear',
      keptAs: 'Name callers hear for the member',
      value: name,
      example: 'Not shared',
      maxLength: longestName,
      words: true,
      save: actions.saveCallerName,
    },
    {
      id: 'expertise',
      glyph: 'work',
      tone: 'tonal',
      label: 'What you help with',
      keptAs: 'What you help with',
      value: expertise.join(', '),
      example: 'Such as billing, bookings',
      maxLength: 408,
      words: false,
      tidy: expertiseText,
      save: actions.saveExpertise,
    },
  ] as const;
}
