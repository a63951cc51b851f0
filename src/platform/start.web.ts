import './engine';
import { maybeCompleteAuthSession } from 'expo-web-browser';
import { runPhoneInBrowser } from './simulated/inBrowser';

runPhoneInBrowser();

// In the window of a provider's sign-in page this hands the outcome to the app and closes it.
maybeCompleteAuthSession();
