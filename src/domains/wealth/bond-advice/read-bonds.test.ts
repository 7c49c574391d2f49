/*
 * Checks when a purchase counts as read: each section has been noted, the prospectus has been
 * viewed, and the special features have been viewed one by one unless the setting says that seeing
 * their section is enough. A sale counts as read in both cases.
 */
import { TestBed } from '@angular/core/testing';
import { expect, it } from 'vitest';
import { AppStore } from '#core/stores/app-store';
import { makeGlobalConfig } from '#core/stores/global-config';
import { BondReviews } from '../bond-detail/public';
import type { BondRecord } from '../shared/bond-records';
import { ReadBonds, sections } from './read-bonds';
import type { AdvisedOrder } from './records';

/**
 * Has to be a bond for which warningsOf finds at least one feature. With none, the first case
 * would come out true.
 */
const bond = { securityCode: 'NORD30', isPerpetual: false, productCategory: 'CES' } as BondRecord;
const purchase = { transactionType: 'BUY', bond } as AdvisedOrder;
const prospectus = {
  documentTypeKey: 'PROSPECTUS',
  item: 'PROSPECTUS',
  title: 'Prospectus',
  url: '/prospectus.pdf',
};

it.each([
  [false, 'in most markets', false],
  [true, 'where the adviser has explained them', true],
])(
  'says %s once all is read but the special features, %s',
  (expected, _, isEbondsAdvisorySpecFeatureEnhancement) => {
    const functionsEligible = { ebonds: { isEbondsAdvisorySpecFeatureEnhancement } };
    TestBed.inject(AppStore)._setGlobalConfig(makeGlobalConfig({ functionsEligible }));
    const read = TestBed.inject(ReadBonds);
    for (const section of sections) read.noteSection(purchase, section);
    // The noted documents section doesn't help here, since documents count one by one.
    expect(read.hasReadAll(purchase, [prospectus])).toBe(false);
    TestBed.inject(BondReviews).note(bond, prospectus.item);
    expect(read.hasReadAll(purchase, [prospectus])).toBe(expected);
    expect(read.hasReadAll({ ...purchase, transactionType: 'SELL' }, [prospectus])).toBe(true);
  },
);
