/** Asks satisfied customers now and then to rate the app. */
import { safeMarkup } from '#base/markup';
import { KT } from '#legacy/record/record';
import { SiteCatalystAPI } from '#legacy/runtime/analytics/analytics';
import { readStoredRecord, store } from '#legacy/runtime/log/stored';
import { withFamily } from '#legacy/runtime/navigation/page-families';
import { closeDialog, openDialog } from '#legacy/runtime/page/dialogs';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';
import { bind } from '#legacy/toolkit/elements';
import render from './rating.hbs';
import { signon } from './signon';

const key = 'appRating';
const day = 86_400_000;
/**
 * No clock reaches this number, so the comparison with Date.now() in offerRating fails from then
 * on. It is still an exact integer after being stored and read again.
 */
const never = Number.MAX_SAFE_INTEGER;

const stored = () => {
  const record = readStoredRecord(key);
  // A phone with nothing stored counts zero sign-ons, and its date of 0 lies long past, so only
  // the count can hold the first prompt back.
  return { signOns: Number(record.get('signOns') ?? 0), notBefore: Number(record.get('notBefore') ?? 0) };
};

/**
 * The count is read again and written back beside the new date, so putting the prompt off does not
 * start the counting anew.
 */
const askAgainAt = (notBefore: number): void => store(key, { ...stored(), notBefore });

/**
 * With 30 days between prompts the date lies 2,592,000,000 milliseconds ahead. Without a rule it
 * is the present moment, and the next sign-on may ask again.
 */
const askLater = () =>
  askAgainAt(Date.now() + day * Number(KT.getappRatingRules()?.['daysBetweenPrompts'] ?? 0));

/** Counts a sign-on, and asks when the market's rules say that it is time. */
export function offerRating(): void {
  if (KT.getRateAppSupported() !== 'true') return;
  const { signOns, notBefore } = stored();
  // Counted before anything is decided, so a sign-on with trouble or before the date counts too.
  store(key, { signOns: signOns + 1, notBefore });
  const hadTrouble = signon.checkflowForAppRate;
  // The mark holds for one sign-on. endOtherSession sets it, and if it stayed, later sign-ons
  // would never lead to the prompt.
  signon.checkflowForAppRate = false;
  // The stored count does not include this sign-on, hence the one added: with a rule of 3 and 2
  // stored, the third sign-on is due. Once reached, this stays true, and only the date spaces the
  // prompts.
  const isDue = signOns + 1 >= Number(KT.getappRatingRules()?.['signOnsBeforeFirstPrompt'] ?? 0);
  if (isDue && !hadTrouble && Date.now() >= notBefore) appRatingShowPopup();
}

const prompt = document.createElement('dialog');
prompt.id = 'rateAppCustomPopup';
prompt.className = 'bottom-sheet veiled popup';
prompt.setAttribute('aria-labelledby', 'rateAppHeader');

function appRatingShowPopup(): void {
  const texts = {
    header: KT.getappRatingPopUpHeader(),
    content: KT.getappRatingPopUp(),
    takesFeedback: Boolean(KT.getOpinionLabURL()),
  };
  openDialog(prompt, render(texts));
}

/** Each way out of the prompt closes it, is reported, and says when it may come again. */
const leave = (tag: string, next: () => void) => () => {
  // Closed first, because what follows may open a popup of its own, as goToStore does.
  closeDialog(prompt);
  SiteCatalystAPI.addToSiteCatalystNonPageTracking(tag);
  next();
};

bind(prompt, {
  'tap #rateApp': leave('rateAppLink=Rate App', goToStore),
  'tap #giveFeedbackBtn': leave('giveFeedBackLink=Give Feedback', () => {
    // Giving feedback is no final answer, so the prompt may come back after the usual days.
    askLater();
    withFamily('opinionLab', (opinionLab) => opinionLab.getOpinionlabUrl(true));
  }),
  'tap #noThanksBtn': leave('noThanksClick=No, Thanks', () => askAgainAt(never)),
  'tap #askMeLaterBtn': leave('askMeLaterClick=Ask me later', askLater),
  'cancel #rateAppCustomPopup': askLater,
});

function goToStore(): void {
  const texts = KT.getRateAppSpeedBumpContents();
  const answer = (tag: string, next: () => void) => () => {
    SiteCatalystAPI.addToSiteCatalystNonPageTracking(tag);
    cancelPopup(next);
  };
  showPopup({
    popupid: 'rateAppSpeedBump',
    content: safeMarkup(texts?.content, 'content'),
    leftLabel: texts?.cancelLabel ?? commonTexts.cancel,
    leftBtnFunc: answer('cancelRateClick=Cancel', askLater),
    rightLabel: texts?.okLabel ?? KT.getOKLbl(),
    rightBtnFunc: answer('okRateClick=OK', () => {
      // Only this yes and "No, Thanks" end the asking for good. Cancelling here merely puts it
      // off.
      askAgainAt(never);
      KT.presignon.AppUpgrade();
    }),
  });
}
