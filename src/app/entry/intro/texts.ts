/** Texts by the `data-langkey` of the elements that show them. */
export type IntroTexts = Readonly<Record<string, string>>;

declare global {
  interface Window {
    /** What the content script puts on the page: the whole table of each of its languages. */
    introContent?: Readonly<Record<string, { readonly content?: IntroTexts }>>;
  }
}

/** For languages that the content script lacks, and for when it can't be had. */
export const english: IntroTexts = {
  Btn_Skip: 'Skip',
  title: "What's new",
  Btn_getstarted: 'Get started',
  Btn_scrollDown: 'Scroll down',
  Hdr_lumoraintroscreen_200_001: 'Hello again',
  Txt_lumoraintroscreen_200_Desc_1: 'Your app has a new look, and what you need most is closer at hand.',
  Txt_lumoraintroscreen_200_Desc_2: 'See what has changed:',
  Hdr_lumoraintroscreen_200_002: 'New statements on your dashboard',
  Txt_lumoraintroscreen_200_Desc_3: 'A new statement shows as soon as it is there. One tap opens it.',
  Hdr_lumoraintroscreen_200_003: 'Swipe to what you need',
  Txt_lumoraintroscreen_200_Desc_4: 'From your transactions to your statements and on to your profile.',
  Hdr_lumoraintroscreen_200_004: 'Made for you',
  Txt_lumoraintroscreen_200_Desc_5: 'Products and services that fit the way you bank.',
  Hdr_lumoraintroscreen_200_005: 'Sign off with one tap',
  Txt_lumoraintroscreen_200_Desc_6: 'The icon is at the top of your dashboard, wherever you go next.',
};
