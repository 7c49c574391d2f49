/** The pages of shares open at the customer's watchlists, and not at their menu. */
export const watchlistPages = {
  link: 'LVQ_STOCKSERVICES',
  params: { feature: 'watchlist', fromModule: 'backToR47WealthDashboard', landingScreen: 'watchlist' },
} as const;
