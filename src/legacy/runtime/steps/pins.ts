import { commonTexts } from '../texts';

/** The attributes of a field for a PIN. */
export const pinInput = {
  type: 'password',
  inputmode: 'numeric',
  pattern: '[0-9]+',
  minlength: 4,
  maxlength: 6,
  autocomplete: 'off',
  'data-secret': 'pin',
};

/** A new PIN is typed twice. */
export const newPinFields = (id: string, repeatedId: string) => [
  { id, label: commonTexts.newPin, help: commonTexts.helpNewPin, input: pinInput },
  {
    id: repeatedId,
    label: commonTexts.newPinAgain,
    check: 'repeated',
    input: { ...pinInput, 'data-repeats': id, 'data-error': commonTexts.newPinsDiffer },
  },
];
