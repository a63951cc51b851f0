import { router } from 'expo-router';
import { useAccountTaken } from '@/data';
import { AccountGone } from '@/features/settings';
import { useRouteTexts } from '@/platform/routeTexts';
import { useVizezState } from '@/workspace';
import { MissingLine } from '../../lines/MissingLine';
import { leavePages } from '../forwardingPages';
import { forwardStage } from '../progress/setupProgress';
import { ForwardSetupScreen } from './ForwardSetupScreen';

type Params = Partial<Record<'number' | 'lineId' | 'account' | 'stage' | 'depth', string>>;

/** Each stage is pushed as a page of its own; `depth` counts them, so that "Done" closes them all. */
export function RedirectSetupRoute() {
  const { number = '', lineId, account, ...params } = useRouteTexts<Params>();
  const depth = Math.max(1, Number.parseInt(params.depth ?? '', 10) || 1);
  const taken = useAccountTaken();
  const hasLine = useVizezState(({ lines }) => lines.some(({ id }) => id === lineId));
  // Another line would take the place of the one that was meant: a call or an alert may have shown
  // another account since.
  if (lineId && account !== 'personal' && !hasLine) {
    return taken ? <AccountGone /> : <MissingLine title="This incoming line isn't available" />;
  }
  return (
    <ForwardSetupScreen
      key={`${lineId}:${number}`}
      number={number}
      lineId={lineId}
      account={account === 'personal' || account === 'shown' ? account : undefined}
      stage={forwardStage(params.stage)}
      onNext={(stage, line, owner) =>
        router.push({
          pathname: '/redirect-setup',
          params: { number, lineId: line, account: owner, stage, depth: String(depth + 1) },
        })
      }
      onDone={() => leavePages(depth)}
    />
  );
}
