import { textsIn } from '#lumora/builders';
import content from './texts/overseasuse.en.json';

const abroad = textsIn('overseasuse', content);

export const overviewText = abroad('CardActvnOverseas_Page100');
export const calendarText = abroad('CardActvnOverseas_Page300');
export const limitText = abroad('CardActvnOverseas_Page800');
export const expiredText = abroad('CardActvnOverseas_Page900');
export const childText = abroad('OverseasSettings_Child');
export const parentText = abroad('OverseasSettings_Parent');
