import { PageFrame, ScreenTitle } from '@/features/settings-kit';
import { PageColumn } from '../../pagePieces';
import { ScopedScreenOptions } from '../header/ScopedScreenOptions';
import { AssistantModelsSettings } from './AssistantModelsSettings';

const options = { title: 'Assistant models' };

export function ModelsScreen() {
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
