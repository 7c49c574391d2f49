import { globals as analytics } from '../analytics/analytics';
import {
  addAmountThousandSep,
  amountFieldValidationFocus,
  amountFieldValidationKeyUp,
  amountFieldValidationOnBlur,
  removeAmountThousandSep,
  validateAmountInput,
} from './amounts';
import { _setCharAtPos, disableInput, inputEventBinding, watchClearButtons } from './controls';
import { dateDropDown } from './date-drop-down';
import { DateUtil, getFormattedDate } from './dates';
import { mask, maskCreditCardNo, maskInput, MaskingType, unMask, unMaskCreditCardNo } from './masks';
import { patternSplit, validateAndMask } from './patterns';
import { maskPIN } from './pin';
import { replaceParam } from './texts';
import {
  commonValidator,
  commonValidatorErrorRemove,
  commonValidatorRemove,
  updateErrorMsg,
} from './validation';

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
type FieldUtil = typeof util;

declare module '../../record/added-later' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type -- all of them are declared above
  interface Util extends FieldUtil {}
}

watchClearButtons();

export const record = { util };

/** Roles of cardholders of a partner's cards. */
const costcoUserRole = {
  AUTH_USER_WITH_SPEND_CARD_IND: 'AUTH_USER_WITH_SPEND_CARD_IND',
  AUTH_USER_WITHOUT_SPEND_CARD_IND: 'AUTH_USER_WITHOUT_SPEND_CARD_IND',
  EMP_WITH_SPEND_CARD_IND: 'EMP_WITH_SPEND_CARD_IND',
  EMP_WITHOUT_SPEND_CARD_IND: 'EMP_WITHOUT_SPEND_CARD_IND',
};

export const globals = {
  DateUtil,
  GLOBAL_CONSTANTS: { ...analytics.GLOBAL_CONSTANTS, MaskingType, costcoUserRole },
  dateDropDown,
  getFormattedDate,
  maskInput,
  replaceParam,
};
