export { type InField, WealthFormProvider } from './wealth-form';
export { wealthForm, wealthSheets } from './wealth-pages';
