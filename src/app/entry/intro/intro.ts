/*
 * Adapts the page in place to its query: the locale picks texts and pictures, the region decides
 * on sections and background. The two are handled apart, except that TW together with zh also
 * translates the picture of section five.
 */
import { english, type IntroTexts } from './texts';

/** Languages whose pictures have words of their own. */
const withPictures = ['zh', 'pl', 'ru'];
/** Markets that make no personal offers. */
const withoutOffers = ['PL', 'RU', 'BH', 'AE', 'UK'];

/** Puts the page into the language and the market that the query of its address names. */
export function showIntro(query: string): void {
  const address = new URLSearchParams(query);
  // An empty locale, as in ?locale=, must fall back too, which ?? would not do.
  const locale = address.get('locale') || 'en';
  const region = address.get('region') ?? '';
  const texts = window.introContent?.[locale]?.content;

  fillTexts(texts ?? english);
  if (texts) document.documentElement.lang = locale;
  // This replaces all classes of the body, so it must stay ahead of the TW step: pl in TW ends
  // with both classes.
  if (locale === 'pl') document.body.className = 'pl';
  if (withPictures.includes(locale)) translatePictures('.translated', locale);

  if (withoutOffers.includes(region)) addClass('timesectionSec', 'displayNone');
  if (region === 'TW') {
    document.body.classList.add('bgColorV2');
    addClass('navSec', 'bgColorV2');
    addClass('additionalSection', 'additionalSection-prop');
    if (locale === 'zh') translatePictures('#sectionfive', locale);
  }
}

function fillTexts(texts: IntroTexts): void {
  for (const element of document.querySelectorAll<HTMLElement>('[data-langkey]')) {
    const text = texts[element.dataset['langkey'] ?? ''];
    // A missing or empty text leaves the element with what the markup holds.
    if (text) element.textContent = text;
  }
}

function translatePictures(selector: string, locale: string): void {
  // hero.jpg becomes hero-zh.jpg; a src with another ending stays as it is.
  for (const picture of document.querySelectorAll<HTMLImageElement>(selector))
    picture.src = picture.src.replace(/\.jpg$/, `-${locale}.jpg`);
}

const addClass = (id: string, name: string) => document.getElementById(id)?.classList.add(name);
