/** Customer segments, as `getCustomerSegment` of the common service names them. */
export const segments = {
  premium: 'VELGRAVE',
  privateClient: 'PELLANDER',
  digitalWealth: 'KRQ',
} as const;
