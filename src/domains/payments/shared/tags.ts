import { actionVars, errorVars, type Tag } from '#core/analytics/analytics-engine';

/** The tags of one way to pay, by the name that it is counted under. Each comes with its label. */
export function tagsOf(feature: string) {
  const named = (page: string) => {
    const pagename = `MobileApp|R47|Cards|${feature}|${page}`;
    return { pagename, evarPageName: pagename };
  };
  return {
    /** Of something that the customer does on a page. */
    action(page: string, page_inter: string): [Tag, string] {
      return [{ linkTrackVars: actionVars, ...named(page), page_inter }, page_inter];
    },
    /** Of a question or a message that has come in his way. */
    message(page: string, text: string): [Tag, string] {
      const cust_error = `${feature}|${text}`;
      return [{ linkTrackVars: errorVars, ...named(page), cust_error }, cust_error];
    },
  };
}
