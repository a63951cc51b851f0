import { registerStandIn } from '../../nativeModules';
import { registerStandInView } from '../../nativeViews';
import type { Switches } from '../switches';
import { createDirectoryView } from './directoryView';
import { createInputViews } from './inputViews';

/** Every second record of the address book has a picture: a figure on a colour of its own. */
async function contactPhoto(id: string): Promise<string | null> {
  // android:101 gives 101, which is odd and gets the hue 101 * 47 % 360 = 67. 102 gets null, and
  // so does an id that isn't a number, since NaN % 2 is never 1.
  const record = Number(id.replace('android:', ''));
  if (record % 2 !== 1) return null;
  const ground = `<rect width="8" height="8" fill="hsl(${(record * 47) % 360},45%,55%)"/>`;
  const figure = '<g fill="#fff"><circle cx="4" cy="3" r="1.5"/><circle cx="4" cy="8" r="3"/></g>';
  const picture = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 8 8">${ground}${figure}</svg>`;
  // btoa throws on characters above 255, so the markup has to stay within them, as its plain ASCII
  // does.
  return `data:image/svg+xml;base64,${btoa(picture)}`;
}

/** Gives the phone a native contacts list and search field. The app looks for them once, as it loads. */
export function plugInContactViews(switches: Pick<Switches, 'contactsViewFault'>): void {
  registerStandIn('VizezContactDirectory', {
    directoryProtocolVersion: 2,
    directoryRowTransportVersion: 2,
    directoryInputProtocolVersion: 2,
    contactPhoto,
  });
  registerStandInView(
    { module: 'VizezContactDirectory' },
    {
      View: createDirectoryView(switches),
      config: {
        properties: ['rowToken', 'rowTransport', 'controls', 'admitted', 'colors'],
        events: ['onAction', 'onRowTransportReady', 'onRowTransportError'],
        functions: ['uploadRows', 'releaseRows', 'getDiagnostics'],
      },
    },
  );

  // One call serves all three, since the module and both views must share the same menu, listeners
  // and event count.
  const { module, Input, Fallback } = createInputViews();
  const taking = (...properties: string[]) => ({ properties, events: ['onInput'], functions: [] });
  registerStandIn('VizezContactsInput', module);
  registerStandInView(
    { module: 'VizezContactsInput' },
    { View: Input, config: taking('owner', 'enabled', 'filters', 'colors') },
  );
  registerStandInView(
    { module: 'VizezContactsInput', view: 'VizezContactsInputFallback' },
    { View: Fallback, config: taking('input') },
  );
}
