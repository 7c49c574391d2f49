import { textsIn } from '#lumora/builders';
import { fundDetailTexts } from '../fund-detail/public';
import { fundSearchTexts } from '../fund-search/public';
import mail from '../shared/texts/email-documents.en.json';
import content from './texts/postlogin.en.json';

const own = textsIn('postlogin', content);

export const landingText = own('fundLanding');
export const explorerText = own('fundExplorer');
export const detailText = own('fundPage');
export const comparisonText = own('fundComparison');
export const questionsText = own('fundQuestions');

// Those that the screens for the same have, too.
const search = textsIn('fund-search', fundSearchTexts);
export const listText = search('FundSearchLandingComponent');
export const sortingText = search('FundSearchSortByComponent');
export const filterText = search('FundSearchFilterComponent');
export const compareText = search('FundSearchCompareComponent');
export const answersText = search('FundSearchMutualFundComponent');

const details = textsIn('fund-detail', fundDetailTexts);
export const factsText = details('fundFacts');
export const chartText = details('portfolio_trade_350');
export const averageText = details('mfpContent350');
export const documentsText = details('fundDocuments');
export const mailText = textsIn('email-documents', mail)('emailDocuments');
export const obstacleText = details('selectFund');
