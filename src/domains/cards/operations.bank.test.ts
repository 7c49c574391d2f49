import { constants, createPublicKey, publicEncrypt } from 'node:crypto';
import type { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { answerTo, type Deed, signOnAt, tryDeed } from '#core/testing/bank';
import { type BankBeside, startBankBeside } from '#stand-ins/bank/beside';
import { cardPrint } from '#stand-ins/bank/books/card-print';
import { codeByMessage } from '#stand-ins/bank/code-by-message';
import { publicKey } from '#stand-ins/bank/secrets';
import { CardActivations } from './card-activation/card-activations';
import { CardAgreements } from './card-controls/card/card-agreements';
import { TrustedMerchants } from './card-controls/merchants/trusted-merchants';
import { AccountLinkages } from './manage-cards/linkage';

let customer: ReturnType<BankBeside['customer']>;

const api = <Api>(type: Type<Api>): Api => TestBed.inject(type);
/**
 * Looked up at each call, so a test that asks again after an operation sees what the books hold by
 * then. It needs the customer that signOn sets.
 */
const account = (name: string) => customer.books.accounts().find((one) => one.name === name)!;

async function signOn(): Promise<BankBeside> {
  const bank = await signOnAt(await startBankBeside({ customer: 'demo-services' }), codeByMessage);
  customer = bank.customer('demo-services');
  return bank;
}

/**
 * Each ask is a function because the table is built before any test has signed on, when there is
 * no customer to look up accounts for.
 */
const deeds: Readonly<Record<string, Deed>> = {
  getInquiryMerchanttDetails: {
    ask: () => api(TrustedMerchants).getInquiryMerchanttDetails(account('Platinum Card').id),
    told: expect.arrayContaining(['Metro Transit']),
  },
  getIndCredAgreementBase64PDF: {
    ask: () => api(CardAgreements).getIndCredAgreementBase64PDF(account('Platinum Card').id),
    told: expect.stringMatching(/^JVBERi0/),
  },
};

it.each(Object.entries(deeds))('%s', async (_, deed) => {
  await signOn();
  await tryDeed(deed);
});

/** As the phone seals it. */
const sealed = (secret: string) => {
  const [n, e] = [publicKey.modulus, publicKey.exponent].map((hex) =>
    Buffer.from(hex, 'hex').toString('base64url'),
  );
  const key = createPublicKey({ key: { kty: 'RSA', n, e }, format: 'jwk' });
  // Node would use SHA-1 for OAEP if no hash were named, and the two sides must agree on it for
  // the secret to be opened.
  const padding = { padding: constants.RSA_PKCS1_OAEP_PADDING, oaepHash: 'sha256' };
  return `key-1,b${publicEncrypt({ key, ...padding }, Buffer.from(secret)).toString('base64')}`;
};

it('takes a new card into use, with a PIN, by the date on it', async () => {
  await signOn();
  const cards = api(CardActivations);
  // The print has the year first, but the card is chosen by month and two digits of the year:
  // 2031-04 becomes 0431.
  const [year = '', month = ''] = cardPrint.expiry.split('-');
  const { id } = account('Travel Card');
  const key = await firstValueFrom(cards.chooseCard(id, month + year.slice(2)));
  const pin = { PIN: sealed('7394'), changedPIN: sealed('7394') };
  expect(await answerTo(cards.confirmCardActivation(key, pin))).toMatchObject({
    transID: 'crda-pin-confirm',
  });
  // Reading the PIN from the books shows that the sealed text was opened to the same digits, which
  // the reply alone doesn't.
  expect(account('Travel Card')).toMatchObject({ status: 'active', pin: '7394' });
});

it.each(['accUUID', 'accounts'])(
  'lists the accounts on which a card could draw, without its %s',
  async (gap) => {
    const bank = await signOn();
    // Fetched before the stub is in place, so the list of cards is whole and only later replies
    // lack the field.
    const list = await firstValueFrom(api(AccountLinkages).getAcclinkageCardDetails());
    vi.stubGlobal('fetch', async (...request: Parameters<typeof fetch>) => {
      const reply = await bank.fetch(...request);
      // Renames the quoted key wherever it occurs in the body, so the value arrives under a name
      // nobody reads. Passing the old reply as the options keeps its status and headers.
      return new Response((await reply.text()).replaceAll(`"${gap}"`, '"_"'), reply);
    });
    const accounts = api(AccountLinkages).getAcclinkageAccountDetails(list.cards[1]!, list);
    expect(await answerTo(accounts)).toMatchObject({
      accounts: expect.arrayContaining([
        expect.objectContaining({ accountName: 'Household Account', isDefault: true }),
      ]) as unknown,
    });
  },
);
