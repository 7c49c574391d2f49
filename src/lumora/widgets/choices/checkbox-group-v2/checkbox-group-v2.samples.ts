/*
 * Samples of the checkbox list in three shapes: options in titled groups, a plain list, and a list
 * that is loading.
 */
import { photo, samplesOf } from '../../../samples/sample';
import { CheckboxGroupV2 } from './checkbox-group-v2';

/**
 * "Groups" nests its options in multiSelectOptions, while "Several" lists them directly and sets
 * isMultiple. "Loading" has neither and gives only a shimmerCount. Between them the options show a
 * checked, a disabled and an untouched box.
 */
export const lists = samplesOf(CheckboxGroupV2, {
  Groups: {
    checkboxType: 'radio',
    enableArrowUpDown: true,
    multiSelectOptions: [
      {
        checkboxGrpTitle: 'Accounts',
        options: [
          { title: 'Everyday account', value: 'USD 4,210.18', checkboxInputs: { checked: true } },
          { title: 'Fixed savings', subText: 'Locked until 4 May', checkboxInputs: { disabled: true } },
        ],
      },
      {
        checkboxGrpTitle: 'Cards',
        options: [
          {
            preImage: photo,
            imgSize: [64, 40],
            desc: 'Travel card',
            subImage: 'c-rewards',
            subImgSize: [24, 24],
            subText: 'Earns 2 points a dollar',
          },
        ],
      },
    ],
  },
  Several: {
    isMultiple: true,
    options: [{ value: 'Salary' }, { value: 'Savings', checkboxInputs: { checked: true } }],
  },
  Loading: { shimmerCount: 2 },
});
