import { ajaxtimeout, defineCall, type BareReply, type Call } from './call.ts'

/** The texts that a deployment writes, as HTML files beside its other fixed texts. */
function agreement(name: string): Call<Record<string, never>, BareReply<string>> {
  return defineCall({
    name,
    server: 'web',
    path: `/Content/agreement/${name}.html`,
    verb: 'GET',
    encoding: 'query',
    timeout: ajaxtimeout,
    reply: 'text',
    verbatim: true,
  })
}

// This project's own choice of name.
export const serviceagreement = agreement('serviceagreement')
// This project's own choice of name.
export const privacypolicy = agreement('privacypolicy')
