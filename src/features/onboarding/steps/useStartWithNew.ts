import { router, useNavigation } from 'expo-router';
import { readyNumber } from './readyNumber';
import { afterClaim, stepPath } from './stepOrder';
import { useOrderedNumbers } from './useOrderedNumbers';

/** Goes on without the owner's own number: to a new one, unless there is one already or on its way. */
export function useStartWithNew(): () => void {
  const navigation = useNavigation();
  const { orders, lines, unconfirmed } = useOrderedNumbers();
  return function startWithNew() {
    const number = readyNumber(undefined, orders, lines, unconfirmed);
    if (!number || number.state === 'failed') return router.push(stepPath('pick'));
    // Whoever wanted to bring their number after all returns to where they were.
    const passed = navigation.getState()?.routes.some(({ name }) => name === 'ready');
    if (passed) router.dismissTo(stepPath('ready'));
    else router.push(stepPath(afterClaim('new')));
  };
}
