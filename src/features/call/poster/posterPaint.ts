import type { LineMark } from '@/presentation';
import { avatarIdentity, avatarPaint, useTokens } from '@/ui';
import type { CallView } from '../model/callView';
import { isRequestStage } from '../model/surfaceKinds';
import { posterTone } from './posterTone';

/** "trust": a stranger is calling, and the owner should take care. */
export type PosterMood = 'assistant' | 'line' | 'trust';

export type Poster = { name: string; mood: PosterMood; line?: LineMark; dimmed: boolean };

/** Its centre and radii are in per cent of the poster; at `stop` it has faded away. */
export type Glow = Record<'cx' | 'cy' | 'rx' | 'ry' | 'alpha' | 'stop', number> & { color: string };

export type PosterPaint = { base: string; glows: Glow[] };

export function callPoster(view: CallView): Omit<Poster, 'dimmed'> {
  const { identity, line } = view;
  const name = identity.caller === 'contact' ? identity.title : '';
  return { name, mood: posterMood(view), line: line.mark };
}

function posterMood({ call, identity, stage, assistant, assistantTask }: CallView): PosterMood {
  if (call.direction === 'incoming' && identity.caller === 'unknown') return 'trust';
  const assistantLeads =
    isRequestStage(stage) || stage === 'introducing' || (assistantTask && stage === 'dialing');
  return assistantLeads || assistant === 'on' ? 'assistant' : 'line';
}

export function usePosterPaint({ name, mood, line }: Omit<Poster, 'dimmed'>): PosterPaint {
  const { colors, scheme } = useTokens();
  // The avatar's own fill is too pale to glow; its gradient has the full colour.
  const avatar = avatarPaint(avatarIdentity(name).hue, 'web', scheme).bottom;
  const sources: Record<PosterMood, [string, string]> = {
    assistant: [colors.assistant, avatar],
    trust: [avatar, colors.warning],
    line: [avatar, colors[line?.tone ?? 'tint']],
  };
  const [upper, lower] = sources[mood];
  const dark = scheme === 'dark';
  const glow = (source: string, lightness: number) => ({
    color: posterTone(source, dark ? 0.42 : lightness),
    alpha: dark ? 0.3 : 0.33,
  });
  return {
    base: colors.background,
    glows: [
      { cx: 20, cy: 8, rx: 120, ry: 65, stop: 0.62, ...glow(upper, 0.66) },
      { cx: 90, cy: 45, rx: 100, ry: 55, stop: 0.6, ...glow(lower, 0.62) },
    ],
  };
}
