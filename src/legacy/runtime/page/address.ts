declare module '../../record/added-later' {
  interface AddedLater {
    browserFunc: BrowserFunc & Navigation;
  }
}

/** The page's part in the address: the container routes on it, and the back button returns to it. */
interface BrowserFunc {
  /** The key of the page that shows. */
  currentHashValue: string;
  /** Set it when a button of the page, not the browser's back button, is about to change the address. */
  isButtonClickedHash: boolean;
  setHashValue(key: string): void;
}

/** What the navigation adds to it on `KT`. */
interface Navigation {
  /** The customer went back or loaded the page anew: whoever is signed on has to sign on again. */
  signOnFlow(): void;
  /** Puts this tab back to where it was before sign-on. */
  _clearMultiTabSession(): void;
}

let current = '';

export const browserFunc: BrowserFunc = {
  // The address outlasts a session.
  get currentHashValue() {
    return current;
  },
  set currentHashValue(key) {
    current = key;
  },
  isButtonClickedHash: false,

  setHashValue(key) {
    browserFunc.currentHashValue = key;
    browserFunc.isButtonClickedHash = false;
    location.hash = key;
  },
};

/** The container's routes begin with a slash. */
export const isLegacyKey = (key: string): boolean => key !== '' && !key.startsWith('/');
