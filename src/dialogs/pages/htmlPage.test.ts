/*
 * Tests the handling of web pages from address to HTML: who may open a link, how the app's lines
 * get into a page, how legal pages are recognised, and when a reply isn't the page that was asked
 * for. Some cases work on texts alone, others fetch a page through `fetchHtmlDocument`.
 */
import { describe, expect, it } from 'vitest';
import { env } from '@/app/config/env';
import { serve } from '@/testing/server';
import { POLICY_PAGES, policyPageAt, withThemeParam } from '../legal/privacyPages';
import { fetchHtmlDocument, injectHtmlDocument, isCaptivePortal, openerOf } from './htmlPage';

const HERE = 'https://legal.lexivo.app';

it.each([
  [`${HERE}/a.html?b#c`, 'app'],
  ['HTTPS://LEGAL.lexivo.app/a.html', 'app'],
  ['http://legal.lexivo.app/a.html', 'browser'],
  ['https://legal.lexivo.app.example.com/', 'browser'],
  ['https://legal.lexivo.app@example.com/', 'browser'],
  ['https://legal.lexivo.app:8443/', 'browser'],
  ['intent://scan#Intent;end', 'nobody'],
  ['javascript:alert(1)', 'nobody'],
  ['file:///data/user/0/app.lexivo', 'nobody'],
  ['about:blank', 'nobody'],
  ['legal.lexivo.app', 'nobody'],
  ['', 'nobody'],
])('%s is shown by: %s', (address, opener) => {
  expect(openerOf(address, [HERE])).toBe(opener);
});

// `<header>` must not be taken for `<head>`, and `$&`, which has a meaning in `String.replace`,
// must come through unchanged.
it.each([
  ['<HTML><HEAD lang="zh">x</HEAD>', '<HTML><HEAD lang="zh">+x</HEAD>'],
  ['<html><header>a</header><head>b</head>', '<html><header>a</header><head>+b</head>'],
  ['<p>$&</p>', '<!doctype html><html><head>+</head><body><p>$&</p></body></html>'],
])('the app adds its own lines to %s', (html, expected) => {
  expect(injectHtmlDocument(html, '+')).toBe(expected);
});

describe('a privacy page', () => {
  it('is known by its whole address', () => {
    const policy = POLICY_PAGES.policy;
    const file = policy.split('/').at(-1);
    expect([policy, withThemeParam(policy, true), `${policy}#part`].map(policyPageAt)).toEqual(Array(3).fill('policy'));
    // The same file name on another host or path isn't enough, and one inside a query is ignored.
    expect(
      [`https://example.com/${file}`, `${env.LEGAL_BASE_URL}/${file}`, `${POLICY_PAGES.personal}?from=${file}`].map(
        policyPageAt,
      ),
    ).toEqual([undefined, undefined, 'personal']);
  });

  it('comes in the look of the theme', async () => {
    // `fetchHtmlDocument` returns the text as it came, so the dark look has to be in the host's
    // reply to the `theme` query.
    const { html, address } = await fetchHtmlDocument(withThemeParam(POLICY_PAGES.personal, true));
    expect(html).toContain('data-theme="dark"');
    expect(address).toBe(`${POLICY_PAGES.personal}?theme=dark`);
  });
});

// It takes both signs: the second page has no form field, and the third has a button but came over
// https.
it.each([
  ['http://lexivo.app/policy.html', '<p>欢迎入住</p><INPUT name="room">', true],
  ['http://lexivo.app/policy.html', '<p>隐私政策</p>', false],
  ['https://lexivo.app/policy.html', '<button>目录</button><p>隐私政策</p>', false],
])('at %s, %s comes from a hotel: %s', (address, html, expected) => {
  expect(isCaptivePortal(address, html)).toBe(expected);
});

it('a page that the host refuses is no page', async () => {
  const address = await serve(() => [404, '<p>nothing</p>']);
  await expect(fetchHtmlDocument(address)).rejects.toThrow('HTTP 404');
});
