/*
 * Two samples of ButtonGroup share four answers, the first marked as checked: one takes a single
 * answer, the other up to two.
 */
import { samplesOf } from '../../samples/sample';
import { ButtonGroup } from './button-group';

const options = ['Salary', 'Savings', 'Inheritance', 'Sale of a home'].map((name, index) => ({
  name,
  value: name.toLowerCase(),
  checked: index === 0,
}));

export const buttonGroups = samplesOf(ButtonGroup, {
  One: { options, initialButtonLoad: true },
  'Two at most': { options, buttonGrouptype: 'checkbox', maxSelection: 2 },
});
