declare module '../../record/added-later' {
  interface AddedLater {
    browserFunc: typeof browserFunc;
  }
}

/** The page's part in the address: the container routes on it, and the back button returns to it. */
export const browserFunc = {
  currentHashValue: '',

  setHashValue(key: string): void {
    browserFunc.currentHashValue = key;
    location.hash = key;
  },
};
