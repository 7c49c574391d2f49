import { open } from '#lumora/builders';

/** Where a visitor goes on, by how far his application is. */
export const standings = {
  asks: open('lvq-pg-opening-questions'),
  agrees: open('lvq-pg-opening-terms'),
  registers: open('lvq-pg-opening-username'),
  opened: open('lvq-pg-opening-open'),
  sent: open('lvq-pg-opening-sent'),
};
