export { contactFormCountry, prefilledNumber, savedNumber } from './contactForm';
export { editBetween, editSize, likeliestBase } from './textEdit';
export { typedNumber, type NumberEdit } from './typedNumber';
