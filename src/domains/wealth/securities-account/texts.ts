/*
 * Ties the wealth wording in five JSON files to the names under which it is looked up, and hands
 * it out in two ways. What goes through textsIn is picked page by page as soon as the module
 * loads; what goes through textsOf is a loader, for a component to call while it is being made.
 * The types are derived from the JSON itself, so a landing page renamed there breaks them at
 * compile time.
 */
import { textsOf } from '#core/controls/page-texts';
import { textsIn } from '#lumora/builders';
import opening from './texts/ebrokerageaccountopening.en.json';
import screens from './texts/ebrokerage.en.json';
import application from './texts/stockserviceaop.en.json';
import notices from './texts/stockservice.en.json';
import form from './texts/STOBrokerageCAR.en.json';

const applicationTexts = textsIn('stockserviceaop', application);
export const text = applicationTexts('lvq_acq_hk_ebrk');
export const marketsText = applicationTexts('lvq_acq_hk_page2');
export const investorText = applicationTexts('lvq_acq_hk_page3');

const openingTexts = textsIn('ebrokerageaccountopening', opening);
export const relationshipText = openingTexts('Select_Relationship_200');
export const errorText = openingTexts('Error_Screen_100');
export const landingText = openingTexts('EbrkAcnt100');
export const standingText = openingTexts('EbrkAcnt200');
export const experienceText = openingTexts('lvq-pg-ebrkao-customer-account-review-300');

/** Of the application on a form, and of the review of a customer's experience by itself. */
const formPages = textsIn('STOBrokerageCAR', form);
export const formTexts = {
  Common: formPages('Common'),
  EbrkRelationship: formPages('EbrkRelationship'),
  EbrkCAR: formPages('EbrkCAR'),
  EbrkUpload: formPages('EbrkUpload'),
  EbrkSuccess: formPages('EbrkSuccess'),
  CARCommon: formPages('CARCommon'),
  CAR: formPages('CAR'),
  CARSuccess: formPages('CARSuccess'),
};

export type ScreenTexts = typeof screens;
/**
 * Asks for the keys of both landing pages at once, for code that shows them together.
 */
export type LandingTexts = (typeof opening)['EbrkAcnt100'] & (typeof opening)['EbrkAcnt200'];

/** The texts of one screen, for a component that is being made. */
export const loadLandingTexts = textsOf('ebrokerageaccountopening', opening);
export const loadTexts = textsOf('ebrokerage', screens);
export const loadNotices = textsOf('stockservice', notices);

/** Why an account isn't open yet. */
export const problemText = textsIn('stockservice', notices)('EbrkAOP_200');
