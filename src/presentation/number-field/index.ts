export * from './contactForm';
export { editSize, likeliestBase } from './textEdit';
export * from './typedNumber';
