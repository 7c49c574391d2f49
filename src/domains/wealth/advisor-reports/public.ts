/** What analytics hear of the ways that lead to the reports. */
export { clicksOnReports } from './tags';
