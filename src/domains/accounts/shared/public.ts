export { type InField, WealthFormProvider } from './wealth-form';
export { wealthForm, wealthOption, wealthOptions } from './wealth-pages';
