/*
 * Shows glass buttons and panels, loading marks, press motion and empty states as samples with
 * fixed props. Nearly all the presses end in a function that does nothing, so the page shows how
 * the parts look and respond rather than any result. The one piece of state is a counter that
 * plays the entrance sample again.
 */
import {
  Chrome,
  EmptyState,
  Enter,
  GlassCapsule,
  GlassIconButton,
  GlassPanel,
  GlassProminentButton,
  LoadingIndicator,
  Panel,
  PressScale,
  T,
  useTokens,
} from '@/ui';
import { useState } from 'react';
import { column } from '../column';
import { Example, KitPage } from '../KitPage';

/**
 * A single handler serves all the samples that need an `onPress` but have nothing to do.
 */
function ignore() {}

/**
 * Neighbouring samples mostly differ in a prop or two, so a change in look can be put down to that
 * prop. The icon-only buttons, for example, go from 34 to 44 to the component's own default size,
 * and the fourth adds `loading` at that default.
 */
export default function Floating() {
  // Padding, corners and press colours come from the tokens, so the samples follow a change made
  // there.
  const { colors, radius, space } = useTokens();
  // Used as the `key` of `Enter` below. A press takes it from 0 to 1, and because the key differs,
  // React drops the old element and mounts a new one, which gives the entrance a fresh start.
  // Without the changing key a press would only render the same element again.
  const [entrance, setEntrance] = useState(0);
  return (
    <KitPage title="Floating controls and states">
      <Example title="Prominent buttons">
        <GlassProminentButton label="Join" glyph="call" paint="callAccept" onPress={ignore} />
        <GlassProminentButton label="End" glyph="call_end" paint="callEnd" onPress={ignore} />
        <GlassProminentButton label="Ask" glyph="graphic_eq" paint="assistant" onPress={ignore} />
        <GlassProminentButton label="Sending" glyph="send" loading onPress={ignore} />
        <GlassProminentButton label="Send" glyph="send" disabled onPress={ignore} />
      </Example>
      <Example title="Icons alone, in three sizes">
        <GlassProminentButton label="Dial" glyph="dialpad" iconOnly size={34} onPress={ignore} />
        <GlassProminentButton label="Dial" glyph="dialpad" iconOnly size={44} onPress={ignore} />
        <GlassProminentButton label="Dial" glyph="dialpad" iconOnly onPress={ignore} />
        <GlassProminentButton label="Dialling" glyph="dialpad" iconOnly loading onPress={ignore} />
      </Example>
      <Example title="Icon buttons">
        <GlassIconButton label="Minimise" glyph="keyboard_arrow_down" navigation onPress={ignore} />
        <GlassIconButton label="Mute" glyph="mic_off" onPress={ignore} />
        <GlassIconButton label="Star" glyph="star" filled onPress={ignore} />
        <GlassIconButton label="Share" glyph="share" disabled onPress={ignore} />
      </Example>
      <Example title="Panels" style={column}>
        <GlassPanel radius={radius.card} style={{ padding: space.lg }}>
          <T>**21*+14155550123#</T>
        </GlassPanel>
        <GlassCapsule style={{ alignSelf: 'flex-start' }}>
          <T>Ann is on the line</T>
        </GlassCapsule>
        <GlassCapsule height={36} style={{ alignSelf: 'flex-start' }}>
          <T variant="labelLarge">12:04</T>
        </GlassCapsule>
        <Panel>
          <T>A panel</T>
        </Panel>
        <Chrome style={{ padding: space.lg }}>
          <T>Chrome</T>
        </Chrome>
      </Example>
      <Example title="Loading">
        <LoadingIndicator />
        <LoadingIndicator size="small" label="Checking the number" />
      </Example>
      <Example title="Motion">
        <PressScale
          role="button"
          onPress={() => setEntrance(entrance + 1)}
          style={({ pressed }) => ({
            padding: space.lg,
            borderRadius: radius.card,
            backgroundColor: pressed ? colors.youSoft : colors.tonal,
          })}
        >
          <T color="onTonal">Press to let it enter</T>
        </PressScale>
        <Enter key={entrance}>
          <T>Entered</T>
        </Enter>
      </Example>
      <Example title="Empty, and failed" style={column}>
        <EmptyState
          glyph="voicemail"
          title="No calls yet"
          detail="Calls to your line show here, with what callers said."
          action={{ label: 'Add a number', onPress: ignore, prominent: true }}
        />
        <EmptyState
          glyph="wifi_off"
          title="Couldn’t load your keys"
          action={{ label: 'Try again', onPress: ignore }}
        />
        <EmptyState
          glyph="key"
          title="No API keys"
          action={{ label: 'Create API key', onPress: ignore, disabled: true }}
        />
      </Example>
    </KitPage>
  );
}
