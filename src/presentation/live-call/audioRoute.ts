/*
 * Turns the state of a call's audio into one button and the groups of choices behind it. There are
 * two shapes: if any endpoint is marked as input or output, microphones and speakers are chosen
 * separately; otherwise the endpoints form a single list of routes. The label for what is heard is
 * worked out afterwards from the finished presentation, so it depends on the options keeping their
 * direction and selection.
 */
import type { AudioEndpoint } from '@/native';
import type { IconName } from '@/ui';

export type AudioRouteInput = {
  current?: AudioEndpoint;
  output?: AudioEndpoint;
  endpoints?: readonly AudioEndpoint[];
  speaker: boolean;
};

export type AudioOption = AudioEndpoint & { selected: boolean; icon: IconName };
export type AudioGroup = { title?: string; options: AudioOption[] };

/** The call's audio button and the chooser behind it. */
export type AudioRoutePresentation = {
  label: string;
  icon: IconName;
  active: boolean;
  action: 'toggle-speaker' | 'choose' | 'none';
  hint: string;
  groups: AudioGroup[];
};

const UNNAMED = 'Audio';

const icons: Record<AudioEndpoint['type'], IconName> = {
  earpiece: 'vizez-portrait-outline',
  speaker: 'volume-high-outline',
  bluetooth: 'bluetooth',
  wired: 'headset-outline',
  streaming: 'car-outline',
  unknown: 'volume-high-outline',
};

export function audioRoutePresentation(audio: AudioRouteInput): AudioRoutePresentation {
  return audio.endpoints?.some(isOneWay) ? inputsAndOutputs(audio) : routes(audio);
}

function routes({ current, endpoints = [], speaker }: AudioRouteInput): AudioRoutePresentation {
  // The current endpoint outranks the speaker flag: a headset counts as active even with `speaker`
  // false. The flag decides just when no endpoint is current.
  const active = current ? current.type !== 'earpiece' : speaker;
  // Earpiece and speaker alone leave a simple toggle. One endpoint of another type, even
  // `unknown`, opens the chooser instead.
  const hasDevice = endpoints.some(({ type }) => type !== 'earpiece' && type !== 'speaker');
  const toggleHint = active ? 'Moves audio off the speaker' : 'Moves audio to the speaker';
  return {
    label: current?.name ?? UNNAMED,
    icon: current ? iconOf(current) : icons.speaker,
    active,
    action: hasDevice ? 'choose' : 'toggle-speaker',
    hint: hasDevice ? 'Shows audio devices' : toggleHint,
    groups: endpoints.length > 0 ? [{ options: optionsOf(endpoints, current) }] : [],
  };
}

function inputsAndOutputs(audio: AudioRouteInput): AudioRoutePresentation {
  const { current, output, endpoints = [] } = audio;
  // An endpoint without a direction falls into neither group, so it isn't offered once any other
  // endpoint has one.
  const going = (way: string) => endpoints.filter(({ direction }) => direction === way);
  const groups = [
    { title: 'Microphone', options: optionsOf(going('input'), current) },
    { title: 'Speaker', options: optionsOf(going('output'), output) },
  ].filter(({ options }) => options.length > 0);
  // One microphone and one speaker leave nothing to choose, so the action is `none`; a second of
  // either makes it `choose`.
  return {
    label: current?.name ?? output?.name ?? UNNAMED,
    icon: 'mic-outline',
    active: false,
    action: groups.some(({ options }) => options.length > 1) ? 'choose' : 'none',
    hint: 'Shows microphones and speakers',
    groups,
  };
}

function optionsOf(endpoints: readonly AudioEndpoint[], chosen?: AudioEndpoint): AudioOption[] {
  return endpoints.map((one) => ({ ...one, selected: one.id === chosen?.id, icon: iconOf(one) }));
}

function iconOf({ type, direction }: AudioEndpoint): IconName {
  return type === 'unknown' && direction === 'input' ? 'mic-outline' : icons[type];
}

function isOneWay({ direction }: AudioEndpoint): boolean {
  return direction === 'input' || direction === 'output';
}

/** The name of what the call is heard on. */
export function audioOutputLabel({ groups, label }: AudioRoutePresentation): string {
  const options = groups.flatMap((group) => group.options);
  if (options.length === 0) return UNNAMED;
  // With separate inputs and outputs, the button's label is the microphone's name if one is
  // current, so the selected output is looked up instead. If none is selected, the result is
  // "Audio".
  const name = options.some(isOneWay)
    ? options.find(({ direction, selected }) => selected && direction === 'output')?.name
    : label;
  return name?.trim() || UNNAMED;
}

export function audioOutputAccessibleName(name: string): string {
  // Keeps the fallback from being read out as "Audio, Audio".
  return name === UNNAMED ? name : `${UNNAMED}, ${name}`;
}
