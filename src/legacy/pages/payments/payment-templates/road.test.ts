/*
 * Checks that a template without a name takes its payee's, while one that has a name keeps it.
 */
import { expect, it } from 'vitest';
import { templatesIn } from './road';

it('calls a template without a name by whom it pays', () => {
  const templates = [
    { templateId: '1', PAYEENAME: 'Ada Brook' },
    { templateId: '2', PAYEENAME: 'Ada Brook', templateName: 'Piano lessons' },
  ];
  expect(templatesIn({ templates }).map(({ templateName }) => templateName)).toEqual([
    'Ada Brook',
    'Piano lessons',
  ]);
});
