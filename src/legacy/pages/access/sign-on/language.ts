import { safeMarkup } from '#base/markup';
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { isThick } from '#legacy/runtime/device/helper';
import { reloadWith } from '#legacy/runtime/launch/answers';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';

/** Offers the other language of a market that has two. */
export function showLanPop(): void {
  const languages = Object.entries(KT.getListfromLanguagePrefList());
  const [locale, name] = languages.find(([locale]) => locale !== KT.getCurrentLocale()) ?? [];
  if (!locale) return;
  showPopup({
    popupid: 'changeLanguage',
    heading: name,
    content: safeMarkup(KT.ChangeLangAlertCnt(), 'content'),
    leftLabel: KT.ChangeLangAlertCancelBttn() ?? commonTexts.cancel,
    rightLabel: KT.ChangeLangAlertOkBttn() ?? KT.getOKLbl(),
    rightBtnFunc: () => cancelPopup(() => changeTo(locale)),
  });
}

/** The phone loads the pages anew. A browser has to do it by itself. */
function changeTo(locale: string): void {
  if (isThick()) return bridge.saveLangInThick?.(locale);
  const query = new URLSearchParams(location.search);
  query.set('locale', locale);
  reloadWith(String(query));
}
