import { isAddress } from '#base/addresses';
import { textsIn } from '#lumora/builders';
import content from './texts/mutualfundv2.en.json';

/** To what investors agree who switch, or change a savings plan. */
export const termsText = textsIn('mutualfundv2', { UAE_RSP_SWITCH: content.UAE_RSP_SWITCH })(
  'UAE_RSP_SWITCH',
);

interface Listed {
  readonly title: string;
  readonly imageIcon: string;
  /** It can be the address of the paper. */
  readonly payload?: string;
}

/** What a market lists to be read before an order. Those without an address of their own are parts of one paper. */
export const listedPapers = (papers: readonly Listed[], url: string) =>
  papers.map(({ title, imageIcon, payload }) => ({
    title,
    imageIcon,
    payload: { title, url: payload && isAddress(payload) ? payload : url },
  }));
