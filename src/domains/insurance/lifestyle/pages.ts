/*
 * Builds the pages of the lifestyle and the home cover from one recipe, `enrolmentPages`. Each
 * call gets a provider, the word used in its page names, and what differs: introduction, icon,
 * wording, and the folded texts for the payment and insured pages. The words for a customer who is
 * not eligible are the same for both.
 */
import { answerPage, block, provider } from '#lumora/builders';
import { enrolmentPages, folded } from '../shared/enrolment-pages';
import { errorText, foldedText, purchaseText, text } from './texts';

const cover = provider('LifestyleInsurance');

/**
 * Brings a text into the shape that `folded` takes: `AccordionTitle` becomes `catagoryDesc`, spelt
 * just so, and the body keeps its key.
 */
const entryOf = ({
  AccordionTitle: catagoryDesc,
  FixedTopAccordiontext,
}: Record<'AccordionTitle' | 'FixedTopAccordiontext', string>) => ({ catagoryDesc, FixedTopAccordiontext });

const notEligible = {
  title: errorText.Txt_EntrypointError_Title,
  icon: errorText.Txt_EntrypointError_ErrorIcon,
  done: errorText.Txt_Btn_EntrypointError_Done,
};

const { insuredInHongKong: inHongKong, lifestylePayment: payment } = foldedText;

/**
 * Exported by itself because it belongs to neither set; the domain map names it directly.
 */
export const answer = answerPage;

/**
 * The insured page has a second folded text, tied to `cover.isInHongKong`. Its body is two texts
 * joined by a line break, which is why it does not go through `entryOf`.
 */
export const lifestyle = enrolmentPages(cover, 'lifestyle', {
  introduction: text.Txt_Lifestyle,
  icon: 'c-celebration',
  hasAnswerPages: true,
  notEligible,
  blocks: {
    payment: [
      block('v2-label-icon-group', {
        set: {
          title: payment.title,
          titleVariation: 'base-strong',
          titleTag: payment.titleTag,
          a11yUIUXAria: { title: { role: 'heading', ariaLevel: 2 } },
        },
      }),
      folded(entryOf(payment)),
    ],
    insured: [
      folded(entryOf(foldedText.lifestyleInsured)),
      folded(
        {
          catagoryDesc: inHongKong.AccordionTitle,
          FixedTopAccordiontext: `${inHongKong.FixedTopAccordiontext}<br />${inHongKong.FixedTopAccordiontextvalue}`,
        },
        cover.isInHongKong,
      ),
    ],
  },
});

/**
 * Unlike the lifestyle cover, this one words its disclaimers and the button to the payment itself,
 * and its payment page folds two texts, one for each way to pay: by card and from an account.
 */
export const home = enrolmentPages(provider('ZurichPurchase'), 'homeinsurance', {
  introduction: purchaseText.Txt_Home,
  icon: 'c-shield',
  words: {
    disclaimers: purchaseText.Txt_Disclaimer,
    toPayment: purchaseText.Btn_Proceed_To_Payment,
  },
  notEligible,
  blocks: {
    payment: [folded(entryOf(foldedText.byCard)), folded(entryOf(foldedText.fromAccount))],
    insured: [folded(entryOf(foldedText.purchaseInsured))],
  },
});
