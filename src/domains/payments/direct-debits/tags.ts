/*
 * Analytics tags for three taps around an autopay instruction, built by one helper that fills in
 * what they share.
 */
import { actionVars, type Tag } from '#core/analytics/analytics-engine';

/**
 * What is in more is spread last, so its keys win: cancel replaces linkTrackVars with a longer
 * list that starts with actionVars.
 */
const tag = (page: string, page_inter: string, more: Tag = {}): Tag => ({
  linkTrackVars: actionVars,
  evarPageName: `MobileApp|R47|Payments&Transfer|Autopay Services|${page}`,
  page_inter,
  ...more,
});

export const tags = {
  close: tag('Review & Confirm', 'Autopay Instruction:X Button Clicked'),
  cancel: tag('Autopay Instruction Detail', 'Autopay Instruction Detail:Cancel Instruction Button Clicked', {
    linkTrackVars: `${actionVars},contextData.self_serv_type,contextData.self_serv,contextData.self_serv_type_detail`,
    self_serv_type: 'Payment & Transfer:Cancel Autopay Instruction:Non-Financial',
    self_serv: 'start',
  }),
  keep: tag('Autopay Instruction Detail', 'Cancel Autopay Instruction Overlay:No Button Clicked'),
};
