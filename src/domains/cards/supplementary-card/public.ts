export { text as plasticText } from './texts';
