export { wealthFormText } from './texts';
export { emptyForm, type WealthForm } from './wealth-answers';
export { type InField, WealthFormProvider } from './wealth-form';
export { wealthForm, wealthSheets } from './wealth-pages';
