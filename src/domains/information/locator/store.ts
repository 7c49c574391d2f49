/*
 * Keeps the details of the chosen place for the location page: the effect passes them straight to
 * the reducer, which replaces the earlier ones.
 */
import { of } from 'rxjs';
import { defineSlice } from '#core/domains/domain';
import type { LocationDetail } from './places';

type Details = readonly LocationDetail[];

export const atmLocator = defineSlice({
  first: { pageload: [] as Details },
  reducers: {
    getLocationListSuccessAction: (_, { pageload }: { readonly pageload: Details }) => ({ pageload }),
  },
  effects: {
    // The action's name has to match the reducer's key above.
    getATMLocationList: (pageload: Details) =>
      of({ action: 'getLocationListSuccessAction', payload: { pageload } }),
  },
});
