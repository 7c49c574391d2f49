import { textsIn } from '#lumora/builders';
import content from './texts/mutualfundv2.en.json';

const own = textsIn('mutualfundv2', content);

export const text = own('RSP');
export const accountText = own('MutualFunds');
/** By which name analytics know what investment funds are. */
export const { Site_CataLyst_Account_Name: fundsName } = accountText;
