/** The dashboard's view of the current card's statements. */
export const loadStatementsWidget = () => import('./statements-widget').then((part) => part.StatementsWidget);
