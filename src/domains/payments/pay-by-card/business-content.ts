/** What the bank calls things that are paid by card, and what it shows of them: for setting up and for managing alike. */
import { inject } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ContentService } from '#core/texts/content-service';

export interface PurposeText {
  /** The bank's code. */
  readonly value: string;
  readonly name: string;
  readonly description?: string;
}

export type GroupText = Pick<PurposeText, 'name' | 'description'>;

/** A place among a merchant's details, or a text that stands there instead. */
export interface ShownDetail {
  readonly refDataNo: number | string;
  readonly showLabel: boolean;
}

/** Which of a merchant's details are shown, and in which order. Without a list all are. */
export interface MerchantDisplay {
  readonly setup200_FieldDataSeq?: readonly number[];
  readonly setup600_FieldDataSeq?: readonly ShownDetail[];
  readonly manage100_FieldDataSeq?: readonly (number | string)[];
  readonly manage110_FieldDataSeq?: readonly ShownDetail[];
}

export interface BusinessContent {
  /** The groups of those who can be paid, by the names that the market's rules give them. */
  readonly Tollway_MerchantGroups: Readonly<Record<string, GroupText>>;
  readonly Tollway_PurposeOfPayment: readonly PurposeText[];
  /** By merchant id. */
  readonly Tollway_AXSMerchantDisplay: Readonly<Record<string, MerchantDisplay>>;
  /** By the code of the sub-category. */
  readonly Tollway_EPSCOMerchantsMapping: Readonly<Record<string, string>>;
  readonly Tollway_Misc_LocaleContent: readonly {
    readonly miscSubCategoryEnValue: string;
    readonly miscSubCategoryLocaleValue: string;
  }[];
}

/** A market may have names for some of it only. */
const noNames: BusinessContent = {
  Tollway_MerchantGroups: {},
  Tollway_PurposeOfPayment: [],
  Tollway_AXSMerchantDisplay: {},
  Tollway_EPSCOMerchantsMapping: {},
  Tollway_Misc_LocaleContent: [],
};

/** For a component or service that is being made. */
export const loadBusinessContent = (): Observable<BusinessContent> =>
  inject(ContentService)
    .loadAndGetContents<Partial<BusinessContent>>('business', 'business')
    .pipe(map((content) => ({ ...noNames, ...content })));

/** By the bank's code for a purpose, or for a kind of company that sends bills. */
export const purposeWith = (
  value: string,
  { Tollway_PurposeOfPayment: purposes, Tollway_EPSCOMerchantsMapping: kinds }: BusinessContent,
): PurposeText | undefined => {
  const name = kinds[value];
  return name ? { value, name } : purposes.find((purpose) => purpose.value === value);
};

/** What the bank knows in English only, in the words of the market. */
export const tollwayMiscLocaleFilter = (
  text: string,
  { Tollway_Misc_LocaleContent: all = [] }: Partial<BusinessContent>,
): string => all.find((one) => one.miscSubCategoryEnValue === text)?.miscSubCategoryLocaleValue ?? text;
