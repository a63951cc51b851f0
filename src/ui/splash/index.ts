export { holdSplash, releaseSplash, SplashHold } from './splash';
