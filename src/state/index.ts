export { createClientPublication, type ClientPublication } from './clientPublication';
