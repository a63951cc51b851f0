import './engine';
import { DeviceEventEmitter } from 'react-native';
import { noteOwnersDoing } from './secondTap';
import { surviveUncaughtErrors } from './uncaughtErrors';

// The system's back brings what the owner expects, whoever deals with it.
DeviceEventEmitter.addListener('hardwareBackPress', () => noteOwnersDoing());

// While the app is developed, they show themselves.
if (!__DEV__) surviveUncaughtErrors();
