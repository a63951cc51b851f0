/*
 * Frames the assistant model settings as a page, with one title for both header and heading, so
 * the section's own title is switched off.
 */
import { PageColumn, PageFrame, ScreenTitle } from '@/features/settings-kit';
import { leavingWithAccount } from '../../accountGone';
import { ScopedScreenOptions } from '../header/ScopedScreenOptions';
import { AssistantModelsSettings } from './AssistantModelsSettings';

const options = { title: 'Assistant models' };

/**
 * ModelsPage can be wrapped above its definition because function declarations are hoisted; an
 * arrow constant would fail here.
 */
export const ModelsScreen = leavingWithAccount(ModelsPage);

function ModelsPage() {
  return (
    <PageFrame>
      <ScopedScreenOptions options={options} />
      <ScreenTitle title={options.title} />
      <PageColumn maxWidth={700}>
        <AssistantModelsSettings showTitle={false} />
      </PageColumn>
    </PageFrame>
  );
}
