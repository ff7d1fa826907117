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
    anyone: true,
  })
}

/** The name is this project's choice. */
export const serviceagreement = agreement('serviceagreement')
/** The name is this project's choice. */
export const privacypolicy = agreement('privacypolicy')
/** What members of a card agree to. */
export const memberagreementapp = agreement('memberagreementapp')
