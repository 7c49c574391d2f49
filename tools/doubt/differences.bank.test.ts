/*
 * Walks a small made-up feature twice, first as the bank usually answers and then with one word of
 * the reply changed, and expects the comparison to report a fault. The provider turns a currency
 * code into a sentence, the page shows it, and the domain makes the page reachable by its link.
 * The doubt is drawn from the replies of the first walk, so that walk has to come first.
 */
import { map } from 'rxjs';
import { expect, it } from 'vitest';
import { listedOrNone } from '#base/told';
import { defineDomain } from '#core/domains/domain';
import { DomainRegistry } from '#core/domains/registry';
import { details, menuPage, provider } from '#lumora/builders';
import { designSystem } from '#lumora/domain';
import { textsIn } from '#lumora/metadata/placeholders';
import { LumoraProviderBase } from '#lumora/providers/provider-base';
import { differences } from './differences';
import { doubtsOf } from './doubts';
import { walk } from './road';

/** Takes a word that it doesn't know for a "no". */
class HastyFdm extends LumoraProviderBase {
  lines() {
    return this.bankService.call('tcli/raisableCards', { body: {} }).pipe(
      map((reply) =>
        listedOrNone('cardId', reply.cards ?? []).map(({ currencyCode }) => ({
          title: currencyCode === 'RUB' ? 'Your card' : 'You have no card',
        })),
      ),
    );
  }
}

declare module '#core/domains/names' {
  interface Providers {
    Hasty: HastyFdm;
  }
}

it('finds a word that is read as a "no"', async () => {
  const text = textsIn('hasty', { page: { Hdr: 'Cards' } })('page');
  const page = menuPage({ title: text.Hdr, rows: [details(provider('Hasty').lines)] });
  const hasty = defineDomain({
    name: 'hasty',
    providers: { Hasty: () => Promise.resolve(HastyFdm) },
    pages: { hasty: () => Promise.resolve(page) },
    links: { HASTY: ['hasty'] },
  });
  const way = { group: 'Cards', label: 'Cards', key: 'HASTY', shows: 'Cards' } as const;
  const start = { way, market: 'RU' } as const;
  const registry = new DomainRegistry([designSystem, hasty]);

  const plain = await walk(start, registry);
  const doubts = doubtsOf('tcli/raisableCards', plain.replies.get('tcli/raisableCards'));
  // The text joins the field's path, with "*" for every entry, to what is changed.
  const doubt = doubts.find(({ told }) => told === 'cards.*.currencyCode is a new word')!;
  // "QXZ" in place of "RUB" turns "Your card" into "You have no card". A doubt of kind "word"
  // excuses no such denial, so it counts as a fault.
  expect(differences(plain, await walk(start, registry, { doubt }), doubt)).toEqual([
    { isFault: true, words: 'Reads "You have no card" on "Cards" (hasty)' },
  ]);
});
