/*
 * Lays out the step that settles what forwards where: line, carrier, scope and ring time, all fed
 * from one setup object. Without a line, it shows either a skeleton or the request to add one.
 */
import { View } from 'react-native';
import { StatusText } from '@/features/settings-kit';
import { SkeletonRows, T } from '@/ui';
import { neverRead, useVizezState } from '@/workspace';
import { wayOn } from '../codes/wayOn';
import { phoneOf } from '../setup/forwardAccount';
import type { ForwardSetup } from '../setup/useForwardSetup';
import { CarrierArea } from './CarrierArea';
import { LineArea } from './LineArea';
import { RingTimeArea } from './RingTime';
import { ScopeChoice } from './ScopeChoice';

export function WhatForwards({ setup }: { setup: ForwardSetup }) {
  const { line, account } = setup;
  const waits = useVizezState((vizez) => neverRead(phoneOf(vizez, account)));
  // This has to come before the plain check for a line. Otherwise an account whose lines were
  // never read would be told to add one it may already have.
  if (!line && waits) {
    return <SkeletonRows count={3} rowHeight={72} label="Loading your lines" />;
  }
  if (!line) {
    return (
      <T color="labelSecondary" style={{ paddingHorizontal: 8 }}>
        Add a Zandle line that takes calls first, then forward your number to it.
      </T>
    );
  }
  return (
    <View style={{ gap: 20 }}>
      <LineArea line={line} lines={setup.lines} onChoose={setup.chooseLine} />
      <StatusText error={wayOn(setup).obstacle} />
      <CarrierArea carrier={setup.carrier} />
      <ScopeChoice setup={setup} />
      <RingTimeArea setup={setup} />
      <StatusText error={setup.saving.error} />
    </View>
  );
}
