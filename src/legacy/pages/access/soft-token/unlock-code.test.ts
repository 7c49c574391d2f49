import { expect, it } from 'vitest';
import { loadRecord } from '#legacy/testing/record';
import { newCode } from './unlock-code';

it("says in the market's words that the codes differ", async () => {
  loadRecord({ ZVPContents: { errorExactlyNewPin: 'Twice the same, please' } });
  const codes = ['135790', '135791'].map(
    (code) => `<div class="digit-boxes"><input value="${code}" /></div>`,
  );
  document.body.innerHTML = `<div data-role="page" class="ui-page-active">${codes.join('')}</div>`;
  await expect(newCode({ forDigipass: false })).rejects.toThrow('Twice the same, please');
});
