import { expect, it } from 'vitest';
import { linkTo, showSheet } from './sheet';

it.each([
  ['/terms', true],
  ['https://partner.example/x', true],
  ['data:application/pdf;base64,JVBERg==', true],
  ['data:text/html,<script>alert(1)</script>', false],
  ['data:application/pdfx,', false],
  [' JavaScript:alert(1)', false],
  ['tel:123', false],
  ['intent://scan', false],
])('links to %s: %s', (address, isShown) => {
  const link = () => linkTo(address);
  if (isShown) expect(link().href).toBe(new URL(address, document.baseURI).href);
  else expect(link).toThrow('The phone does not open');
});

it('answers with the button, and leaves nothing behind', async () => {
  const choice = showSheet('Share?', [], ['Yes', 'No']);
  document.querySelector<HTMLButtonElement>('dialog[open] button[value=No]')?.click();
  await expect(choice).resolves.toBe('No');
  expect(document.querySelector('dialog')).toBeNull();
});
