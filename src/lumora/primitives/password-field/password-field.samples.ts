/*
 * Sample inputs for the password field, from empty to disabled and loading.
 */
import { samplesOf } from '../../samples/sample';
import { PasswordField } from './password-field';

const filled = { titleText: 'Password', value: 'only a sample' };

/**
 * In "Stays plain" a tap elsewhere does not mask the text again.
 */
export const passwordFields = samplesOf(PasswordField, {
  Empty: { titleText: 'Password' },
  Filled: filled,
  'Stays plain': { ...filled, enableGlobalClick: false },
  States: [
    { ...filled, errorMsg: 'Please use at least one digit.' },
    { ...filled, isDisabled: true },
    { state: 'shimmer' },
  ],
});
