/*
 * Tells the app what a customer knows of each product category, and takes his new answers. Both
 * directions go through the products table, which links the app's category codes to the kinds that
 * the books keep, and through sources, which turns stored source codes into the app's texts and
 * back. A third call notes a completed challenge, but only once some relationship has knowledge or
 * an unexpired risk profile.
 */
import * as v from 'valibot';
import { today } from '#base/days';
import type { Answers } from '#stand-ins/bank/answer';
import {
  challengesMet,
  keepKnowledge,
  knowledgeOf,
  products,
  sources,
} from '#stand-ins/bank/books/knowledge';
import { Refusal } from '#stand-ins/bank/refusal';

type Source = keyof typeof sources;

/** In the words of the app. What some market calls otherwise has come from elsewhere. */
const sourceBy = (text: string): Source =>
  (Object.keys(sources) as Source[]).find((source) => sources[source] === text) ?? 'OTHER';

/**
 * productCategory must be a key of products, so the lookup in the update finds an entry for each
 * one.
 */
const told = v.array(
  v.object({
    productCategory: v.picklist(Object.keys(products)),
    knowledgeFlag: v.boolean(),
    sourceOfKnowledgeText: v.string(),
    transactionCount: v.pipe(v.number(), v.integer(), v.minValue(0), v.maxValue(9999)),
  }),
);

/** Investors say which kinds of products they know. */
export const productKnowledge: Answers = {
  ways: [
    { group: 'Wealth', label: 'Products you know', key: 'PRODUCTKNOWLEDGE', shows: 'Products you know' },
  ],
  services: {
    'kne/knowledgeAndExperienceInquiry': ({ customer }) => ({
      knowledgeAndExperienceDetail: Object.entries(products).map(([code, { kind, name, isComplex }]) => {
        const known = knowledgeOf(customer, kind);
        return {
          productCategory: code,
          productCategoryDescription: name,
          productComplexity: isComplex ? 'TIER2_COMPLEX' : 'TIER1_NON_COMPLEX',
          knowledgeFlag: known !== undefined,
          sourceOfKnowledgeText: known ? sources[known.source] : '',
          // Who has said that he has traded in it may not have been asked how often.
          transactionCount: Math.max(known?.transactions ?? 0, known?.source === 'TRADING' ? 1 : 0),
        };
      }),
    }),
    'kne/knowledgeAndExperienceUpdate': ({ customer, body }) => {
      // Entries with a false flag are dropped first, so a count of 0 beside TRADING is refused
      // just for products that he claims to know.
      const known = v.parse(told, body.knowledgeAndExperienceDetail).filter((one) => one.knowledgeFlag);
      const kinds = known.map(({ productCategory, sourceOfKnowledgeText, transactionCount }) => {
        const source = sourceBy(sourceOfKnowledgeText);
        if (source === 'TRADING' && transactionCount === 0)
          throw new Refusal('NEVER_TRADED', 'Please say how often you have traded in it.');
        return [products[productCategory]!.kind, { source, transactions: transactionCount }] as const;
      });
      // Comes after the whole list has been mapped, so a refusal for one product stores nothing
      // for the others. If two categories share a kind, the later one wins in the Map.
      keepKnowledge(customer, new Map(kinds));
      return {};
    },
    'kne/actionChallengeCompleted': ({ customer, body }) => {
      // A risk profile that expires today still counts.
      const isMet = customer.books.relationships.some(
        ({ knowledge, riskProfile }) =>
          knowledge.length > 0 || (riskProfile !== undefined && riskProfile.expiresOn >= today()),
      );
      if (!isMet) throw new Refusal('NOTHING_TOLD', 'Please answer the questions first.');
      challengesMet(customer).add(v.parse(v.pipe(v.string(), v.nonEmpty()), body.contextId));
      return {};
    },
  },
};
