import { safeMarkup } from '#base/markup';
import { bridge } from '#bridge/bridge';
import { KT } from '#legacy/record/record';
import { isThick } from '#legacy/runtime/device/helper';
import { reloadWith } from '#legacy/runtime/launch/answers';
import { langAndSavedUserListBackBtn } from '#legacy/runtime/navigation/back-buttons';
import { cancelPopup, showPopup } from '#legacy/runtime/page/popup';
import { commonTexts } from '#legacy/runtime/texts';
import { showMarkup } from '#legacy/toolkit/templates';
import render from './languages.hbs';

const languages = () =>
  Object.entries(KT.getListfromLanguagePrefList()).map(([locale, name]) => ({
    locale,
    name,
    isCurrent: locale === KT.getCurrentLocale(),
  }));

/** Offers the other language of a market that has two. */
export function showLanPop(): void {
  const other = languages().find(({ isCurrent }) => !isCurrent);
  if (other) offer(other.locale, other.name);
}

/** Lists those of a market that has more. */
export const drawLanguages = (page: HTMLElement): void =>
  showMarkup(page, render({ languages: languages() }));

export function chooseLanguage({ lang, textContent }: HTMLElement): void {
  if (lang === KT.getCurrentLocale()) langAndSavedUserListBackBtn();
  else offer(lang, textContent.trim());
}

function offer(locale: string, name: string): void {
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
