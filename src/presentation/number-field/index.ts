export { contactFormCountry, prefilledNumber } from './contactForm';
export { editBetween, editSize, likeliestBase } from './textEdit';
export { typedNumber, type NumberEdit } from './typedNumber';
