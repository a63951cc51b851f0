/*
 * Shows one line's settings page for the numbers that forward into it: an explanatory card, one
 * card for each number and a form for another. The id in the route picks the line, a single hook
 * call builds the model, and that same model goes into the cards, which hold no state of their
 * own.
 */
import type { ReactNode } from 'react';
import { leavingWithAccount } from '@/features/settings';
import { MaterialSettingsPage, type SettingsSection } from '@/features/settings-kit';
import { useRouteTexts } from '@/platform/routeTexts';
import { nameOverNumber } from '@/presentation';
import { MissingLine } from '../../lines/MissingLine';
import { AboutCard, AddCard, SourceCard } from './redirectCards';
import { removeRedirectExplanation } from './redirectWording';
import { useRedirectedNumbers } from './useRedirectedNumbers';

export const RedirectedNumbersRoute = leavingWithAccount(RedirectedNumbersPage);

function RedirectedNumbersPage() {
  const { id = '' } = useRouteTexts<{ id?: string }>();
  // With the id as key, another line gets a fresh screen, so text half typed for one line can't be
  // added to the next.
  return <RedirectedNumbersScreen key={id} id={id} />;
}

const section = (id: string, title: string, content: ReactNode): SettingsSection => ({
  id,
  title,
  items: [{ id, kind: 'custom', content }],
});

export function RedirectedNumbersScreen({ id }: { id: string }) {
  const model = useRedirectedNumbers(id);
  if (!model.line) {
    return <MissingLine title="This incoming line isn't available" />;
  }
  const { title, detail } = nameOverNumber(model.line);
  return (
    <MaterialSettingsPage
      sections={[
        section('about', title, <AboutCard model={model} number={detail} />),
        ...model.sources.map((source) =>
          section(source.number, source.title, <SourceCard model={model} source={source} />),
        ),
        {
          ...section('add', 'Add a number', <AddCard key={model.formEpoch} model={model} />),
          footer: removeRedirectExplanation,
        },
      ]}
    />
  );
}
