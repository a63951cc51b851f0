/*
 * Builds the caller recognition page: one section with the switch, followed by a section for each
 * repair that currently applies. One hook supplies the view, and plain functions turn it into
 * section data, so the wording module decides which repairs exist and this code only gives them a
 * look. With nothing to repair, the page is the switch alone.
 */
import { MaterialSettingsPage, type SettingsSection } from '@/features/settings-kit';
import { leavingWithAccount } from '../../accountGone';
import { useScopedOptions } from '../header/ScopedScreenOptions';
import { settingGlyphs } from '../summaries/settingGlyphs';
import {
  type RecognitionAction,
  recognitionActions,
  recognitionFooter,
} from './recognitionWording';
import { type RecognitionView, useCallerRecognition } from './useCallerRecognition';

const screenOptions = { title: 'Caller recognition' };

export const RecognitionScreen = leavingWithAccount(RecognitionPage);

function RecognitionPage() {
  const view = useCallerRecognition();
  return (
    <MaterialSettingsPage
      options={useScopedOptions(screenOptions)}
      sections={[switchSection(view), ...recognitionActions(view).map(actionSection)]}
    />
  );
}

/**
 * The switch shows the stored value, not the last press, and it locks whenever the view says it
 * isn't editable.
 */
const switchSection = (view: RecognitionView): SettingsSection => ({
  id: 'recognize',
  title: "Who's calling",
  footer: recognitionFooter(view),
  items: [
    {
      id: 'recognize',
      kind: 'toggle',
      title: 'Recognize my contacts',
      ...settingGlyphs.recognition,
      value: view.enabled,
      retry: 'idempotent',
      disabled: !view.editable,
      onChange: view.setEnabled,
    },
  ],
});

const actionGlyphs = {
  retry: { glyph: 'priority_high', tone: 'destructive' },
  refresh: { glyph: 'info', tone: 'tint' },
} as const;

/**
 * `enabled` is taken out of the spread because the row needs the opposite, `disabled`. What
 * remains, title and press handler, passes straight through, and the id picks the glyph, so a new
 * action id needs an entry in `actionGlyphs`.
 */
const actionSection = ({ id, footer, enabled, ...row }: RecognitionAction): SettingsSection => ({
  id,
  footer,
  items: [{ id, kind: 'nav', ...row, ...actionGlyphs[id], disabled: !enabled }],
});
