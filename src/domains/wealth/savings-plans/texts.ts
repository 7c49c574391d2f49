import { textsIn } from '#lumora/builders';
import shared from '../shared/texts/mutualfundv2.en.json';
import content from './texts/mutualfundv2.en.json';

const own = textsIn('mutualfundv2', {
  ...content,
  MutualFunds: { ...content.MutualFunds, ...shared.MutualFunds },
});

export const text = own('RSP');
export const accountText = own('MutualFunds');
/** By which name analytics know what investment funds are. */
export const { Site_CataLyst_Account_Name: fundsName } = accountText;
