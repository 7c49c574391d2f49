/*
 * Gathers field functions into two objects, `record` with its `util` and `globals`, and adds the
 * type of `util` to the `Util` interface. It has no logic of its own.
 */
import {
  addAmountThousandSep,
  amountFieldValidationFocus,
  amountFieldValidationKeyUp,
  amountFieldValidationOnBlur,
  removeAmountThousandSep,
  validateAmountInput,
} from './amounts';
import { clearTextField } from './clear-buttons';
import { _setCharAtPos, autocomplete, disableInput, inputEventBinding } from './controls';
import { mask, maskCreditCardNo, maskInput, unMask, unMaskCreditCardNo } from './masks';
import { patternSplit, validateAndMask } from './patterns';
import { maskPIN } from './pin';
import { replaceParam } from './texts';
import {
  commonValidator,
  commonValidatorErrorRemove,
  commonValidatorRemove,
  updateErrorMsg,
} from './validation';

/**
 * `amountFieldValidationKeyDown` and `validateAmountInput` are one function under two names, so a
 * change to it shows under both.
 */
const util = {
  _setCharAtPos,
  addAmountThousandSep,
  amountFieldValidationFocus,
  amountFieldValidationKeyDown: validateAmountInput,
  amountFieldValidationKeyUp,
  amountFieldValidationOnBlur,
  commonValidator,
  commonValidatorErrorRemove,
  commonValidatorRemove,
  disableInput,
  inputEventBinding,
  mask,
  maskCreditCardNo,
  maskPIN,
  patternSplit,
  removeAmountThousandSep,
  unMask,
  unMaskCreditCardNo,
  updateErrorMsg,
  validateAmountInput,
  validateAndMask,
};
/**
 * An interface can't extend `typeof util` directly, only a named type.
 */
type FieldUtil = typeof util;

/**
 * Exists for the type checker only; a function added to `util` appears in `Util` without a second
 * entry.
 */
declare module '../../record/added-later' {
  interface Util extends FieldUtil {}
}

export const record = { util };

export const globals = {
  autocomplete,
  clearTextField,
  maskInput,
  replaceParam,
};
