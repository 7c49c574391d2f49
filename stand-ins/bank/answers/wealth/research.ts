/*
 * Gives private clients a way into the partner's research by signed tokens. The bank's side gives
 * the tag and the token only to the private segments; the platform's side answers a request only
 * if its bearer token names the expected issuer. Each of the two platform addresses expects its
 * own issuer, so a token for the sign-on doesn't open the list of publications.
 */
import { addDays, today } from '#base/days';
import type { Answers } from '#stand-ins/bank/answer';
import type { Customer } from '#stand-ins/bank/books/customers';
import { publicPage } from '#stand-ins/bank/http';
import { Refusal } from '#stand-ins/bank/refusal';
import { claimsIn, signToken } from '#stand-ins/bank/signed-tokens';

const privateClients: readonly string[] = ['PELLANDER', 'ZORV_ZJQ', 'ZORV_HNW'];
/**
 * Decides both the tag and the token, so who isn't shown the research is refused its token as
 * well.
 */
const isPrivateClient = ({ segment }: Customer): boolean => privateClients.includes(segment);

type Video = readonly [title: string, speaker: string, minutes: number, summary: string];

const videos: readonly Video[] = [
  [
    'The week in five charts',
    'Ines Calder',
    5,
    'Where prices have moved most, and how much of it is likely to last.',
  ],
  [
    'What lower rates mean for bonds',
    'Tomas Rehn',
    8,
    'Who holds long bonds gains when rates fall. We look at what could keep them up.',
  ],
  [
    'Chips, cables and cooling',
    'Mira Oduya',
    11,
    'Computing centres need more than computers. A walk along those who build the rest.',
  ],
  [
    'A calmer dollar?',
    'Tomas Rehn',
    6,
    'Three reasons why currencies may swing less next year, and one why they may not.',
  ],
];

/**
 * This is a function so that the dates follow the day of the request. The first video came out 2
 * days ago, and each further one a week earlier: the fourth, at place 3, 2 + 21 = 23 days ago.
 */
const publications = () =>
  videos.map(([title, speaker, minutes, summary], place) => ({
    publicationId: `ORV-${place + 1}`,
    title,
    speaker,
    minutes,
    summary,
    publishedOn: addDays(today(), -2 - 7 * place),
    videoUrl: '/public/research/video',
  }));

/** What the research platform answers to whoever brings a token of this issuer. */
const answering =
  (issuer: string, answer: () => object) =>
  (request: Request): Response => {
    const token = request.headers.get('authorization')?.replace('Bearer ', '') ?? '';
    // A token that yields no claims compares undefined with the issuer, and so ends in a 401.
    const isKnown = claimsIn(token)?.['iss'] === issuer;
    return isKnown ? Response.json(answer()) : new Response('Who is this?', { status: 401 });
  };

/** Private clients sign on to the partner's research by a token of the bank's. */
export const research: Answers = {
  ways: [
    {
      group: 'Wealth',
      label: 'Exclusive research',
      key: 'ZJQONDRELLA',
      shows: 'Exclusive research',
      customer: 'demo-private',
    },
  ],
  services: {
    'customerProfile/visibilityTags': ({ customer }) =>
      isPrivateClient(customer) ? { loggedInCustomer: { positiveTags: [{ tag: 'PRIVATE_RESEARCH' }] } } : {},
    'research/token': ({ customer, body }) => {
      if (!isPrivateClient(customer))
        throw new Refusal('NOT_PRIVATE_CLIENT', 'This research is for private clients.');
      // The request names issuer, key and division, while sub is the number of the calling
      // customer. The issuer must be the one that the platform's address expects.
      const { issuerId: iss, signingKeyId: key, institutionalDivision: org } = body;
      return { token: signToken({ iss, key, org, sub: customer.number }) };
    },
  },
  documents: {
    '/portal-auth/jwtSSO/ssoLogin/': answering('zjq-asia-wesl-jwt', () => ({})),
    '/zorvresearch/dvpublic/getMediaPublications': answering('zjq-video-jwt-wesl', () => ({
      publications: publications(),
    })),
    '/public/research/video': publicPage('Research', 'Here a video of our researchers plays.'),
  },
};
