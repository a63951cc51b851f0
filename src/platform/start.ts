import './engine';
import { surviveUncaughtErrors } from './uncaughtErrors';

// While the app is developed, they show themselves.
if (!__DEV__) surviveUncaughtErrors();
