import './engine';
import { maybeCompleteAuthSession } from 'expo-web-browser';
import { noteOwnersDoing } from './secondTap';
import { runPhoneInBrowser } from './simulated/inBrowser';

runPhoneInBrowser();

// The browser's own back brings what the owner expects.
addEventListener('popstate', () => noteOwnersDoing());

// In the window of a provider's sign-in page this hands the outcome to the app and closes it.
maybeCompleteAuthSession();
