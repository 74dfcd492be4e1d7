// Made by services/content/makeWordLists.ts. One word a line; behind "|" how far its number is from the one before.
const WORDS = `the
be
and
of
in
to
have
it
for
he
that
you
with
on
do
not
they
this
at
but
by
say
we
his
she
from
or
as
what
can
their
would
will
go
get
if
which
all
who
her
an
make
there
know
one
time
up
so
my
about
year
when
see
I see
some
take
think
into
could
out
its
then
come
your
people
just
two
now
other
more
these
no
than
like
also
first
how
give
look
only
new
way
our
want
use
good
very
well
any
day
man
find
because
him
many
May
may
those
thing
should
tell
here
back
after
down
even
through
child
between
over
three
still
woman
life
work
too
last
become
need
own
put
world
feel
ask
mean
leave
old
Er
call
such
try
school
great
high
never
another
most
same
seem
where
group
Mr
something
much
might
must
part
government
really
case
system
show
problem
while
state
keep
why
against
hand
company
again
country
number
place
family
U-turn
turn
begin
each
week
help
small
area
few
a few
start
under
off
every
point
yes
hold
during
house
always
large
without
however
bring
different
run
service
big
next
before
question
yeah
play
provide
night
four
move
hear
right
fact
word
write
talk
oh
home
month
let
member
end
head
side
business
eye
water
young
believe
national
money
room
long
live
book
important
party
both
happen
follow
power
five
set
often
away
social
study
pay
job
within
student
change
us
information
mother
car
yet
include
far
friend
although
little
a little
million
meet
today
line
stand
since
law
name
local
political
sit
nothing
hour
level
almost
idea
lead
kind
issue
whether
already
body
allow
lot
early
second
though
face
lose
together
result
continue
city
interest
policy
father
bad
community
ever
market
door
until
office
anything
around
development
himself
war
public
person
minute
black
perhaps
read
reason
effect
American
add
able
low
offer
appear
quite
among
possible
speak
stop
several
consider
London
report
six
form
understand
story
game
expect
health
research
real
late
team
remember
girl
probably
education
moment
sure
process
suggest
rate
fall
force
court
carry
road
buy
win
age
actually
enough
white
open
require
spend
course
control
remain
send
create
view
police
full
learn
watch
morning
ago
produce
price
parent
walk
once
art
society
class
across
build
sense
reach
food
action
decide
death
history
major
foot
boy
position
themselves
president
die
figure
teacher
mind
experience
economic
decision
plan
value
receive
grow
wait
cost
develop
air
matter
term
period
return
sell
paper
behind
agree
else
available
everything
type
building
street
industry
role
whole
town
pass
sometimes
centre
hope
field
international
care
human
clear
patient
itself
raise
table
activity
cut
stay
someone
describe
voice
special
strong
free
authority
subject
arm
general
either
light
century
wife
event
explain
serve
condition
hard
order
support
certain
draw
church
practice
break
hundred
product
half
relationship
programme
former
love
music
record
difference
likely
whose
Britain
difficult
land
true
bank
kill
third
project
involve
base
easy
situation
evidence
tax
model
leader
upon
letter
cause
son
join
especially
cover
heart
director
data
act
worker
short
drive
window
language
better
material
program
wall
simply
staff
college
personal
main
section
England
pull
effort
rule
computer
pick
site
particularly
increase
wear
sort
picture
meeting
thus
choose
recent
certainly
single
test
finally
lie
hospital
maybe
along
space
officer
accept
soon
player
source
chance
doctor
eat
usually
south
thank
piece
bed
nature
couple
opportunity
central
trade
private
similar
ten
common
seek
rather
news
reduce
everyone
movement
catch
stage
deal
hair
management
Mrs
tree
board
particular
quality
training
thousand
security
future
close
season
attention
seven
step
poor
foreign
eight
plant
example
anyone
military
approach
film
population
wrong
share
technology
represent
drug
manager
fire
indeed
amount
choice
herself
performance
fine
claim
page
rise
range
energy
rest
therefore
animal
red
simple
occur
nation
factor
apply
kid
current
oil
hit
per
fail
financial
enter
image
series
floor
natural
risk
brother
despite
baby
election
operation
loss
near
establish
listen
nearly
contain
teach
size
argue
west
pressure
top
husband
standard
economy
structure
summer
myself
benefit
account
department
star
unit
list
necessary
theory
firm
sound
success
quickly
clearly
daughter
various
present
discuss
method
minister
note
individual
wide
detail
region
design
treatment
analysis
arrive
recently
east
knowledge
response
happy
prove
identify
cup
production
university
throw
whatever
property
forward
concern
environment
culture
degree
enjoy
resource
significant
growth
serious
campaign
dog
fill
wish
station
club
answer
fight
Europe
charge
save
evening
official
character
goal
towards
dead
indicate
drop
organization
compare
fund
committee
push
wonder
European
determine
UK
above
council
skill
agreement
statement
purpose
nice
legal
blood
achieve
date
pattern
cell
medical
final
exactly
prepare
glass
outside
box
beyond
science
forget
sign
manage
sea
pound
agency
disease
attack
affect
leg
garden
hotel
ready
ability
sport
phone
article
avoid
remove
past
maintain
hot
style
miss
lay
finish
yesterday
capital
union
television
machine
career
visit
whom
race
contract
modern
stock
relation
left
relate
David
seat
suddenly
task
scene
treat
colour
dark
measure
physical
refer
throughout
direction
income
investment
nine
check
yourself
introduce
conference
nor
cold
protect
total
sister
specific
popular
shop
institution
memory
mention
green
guy
administration
laugh
feature
tend
discover
please
responsibility
reflect
exist
discussion
artist
reveal
improve
suffer
fish
message
basis
attempt
blue
village
shoot
card
application
publish
announce
hang
rock
demand
traditional
crime
me
April
executive
author
heavy
strategy
smile
June
customer
admit
assume
principle
network
chair
environmental
truth
item
bar
surface
trouble
argument
normal
radio
deep
successful
weight
north
shake
prevent
ball
element
horse
generally
professional
shall
original
basic
fly
encourage
trial
peace
sorry
client
employee
fear
previous
edge
replace
attitude
TV
express
mouth
majority
sun
version
notice
congress
stone
perform
collection
imagine
store
pain
access
immediately
billion
budget
huge
decade
sir
function
organisation
title
press
shoulder
Soviet
effective
federal
variety
media
beautiful
finger
obviously
impact
anyway
river
marriage
refuse
aspect
lady
candidate
Scotland
owner
kitchen
object
chairman
county
species
mile
song
option
adult
partner
opinion
unless
expert
bird
eventually
complete
respond
easily
civil
politics
examine
travel
forest
procedure
possibility
speech
secretary
gas
agent
newspaper
everybody
corner
ensure
beat
inside
ST
positive
army
survey
tonight
advantage
twenty
obtain
instead
technique
commercial
operate
king
define
concept
religious
difficulty
independent
affair
none
attend
wind
writer
front
text
solution
communication
bag
directly
debate
senior
skin
facility
safe
appropriate
safety
worth
focus
somebody
rich
vote
aware
afternoon
competition
reality
interview
middle
Dr
reform
stare
spring
lack
district
completely
scale
democratic
stuff
cultural
France
generation
association
release
status
God
key
gain
prime
target
spirit
Christmas
intend
video
fit
professor
yard
direct
credit
pretty
onto
alone
gun
tomorrow
July
nuclear
responsible
highly
weapon
track
threat
context
reader
depend
victim
proposal
document
user
band
farm
hall
influence
extend
magazine
strike
challenge
duty
island
worry
dream
driver
consumer
profit
equipment
fresh
slowly
award
judge
quarter
shape
strength
sing
dinner
powerful
presence
ahead
Paul
failure
review
slightly
address
supply
weekend
audience
okay
distance
advice
drink
earth
battle
touch
trip
lawyer
boat
protection
gold
George
conflict
collect
circumstance
hole
importance
insurance
winter
marry
emerge
entire
damage
exchange
movie
investigation
associate
below
division
sleep
industrial
ship
annual
fully
extra
observe
prison
software
path
freedom
settle
conversation
vehicle
fair
heat
DE
male
bear
Germany
additional
otherwise
speed
round
soldier
mountain
violence
extent
comment
appeal
HON
expression
wood
regular
apparently
nobody
tradition
primary
chapter
scheme
October
sample
deny
crisis
contact
survive
belief
scientist
ignore
reaction
sector
aid
train
pair
studio
lift
relatively
toward
potential
suppose
critical
exercise
warm
recall
German
chief
September
feed
absolutely
holiday
quick
hide
stick
deliver
cross
southern
clothes
adopt
wine
flower
America
active
promote
justice
progress
guess
insist
balance
background
demonstrate
sky
post
James
flight
shot
reference
January
assessment
threaten
limit
commit
score
contribute
coffee
handle
Sunday
brain
danger
perfect
regard
meaning
soft
hardly
troop
goods
obvious
average
bright
useful
cancer
Richard
consequence
fast
restaurant
accident
colleague
requirement
bus
York
construction
opposition
hill
file
provision
cry
broad
library
regional
quiet
screen
injury
realise
category
cash
conduct
museum
citizen
tour
youth
egg
mark
sight
spot
twice
farmer
payment
promise
branch
carefully
camera
contribution
means
trust
conclusion
commission
domestic
ear
complex
confirm
crowd
impossible
supposed
murder
engine
block
destroy
somewhere
spread
guest
Ireland
match
famous
enable
length
female
football
tough
afraid
tiny
commitment
ring
wild
hurt
strange
Michael
link
victory
wave
propose
content
largely
possibly
session
repeat
November
tool
December
northern
essential
package
earn
doubt
copy
plate
existing
combine
respect
lip
due
visitor
plane
fan
Wales
increasingly
league
ride
faith
master
rain
currently
estate
roll
recognise
tape
vision
dangerous
regulation
bottom
employment
connection
separate
sentence
dad
prefer
birth
photograph
neck
eastern
gather
jump
dress
border
invite
Charles
republican
employ
appearance
belong
bridge
meal
March
code
fourth
coach
route
actual
aim
count
traffic
extremely
familiar
leadership
location
nod
internal
occasion
tea
democrat
debt
camp
telephone
remind
manner
historical
launch
instruction
loan
burn
mistake
sheet
confidence
religion
relief
daily
speaker
desire
African
merely
search
anybody
entirely
educational
welcome
hell
sale
contrast
lunch
mental
scientific
arrangement
resident
blow
climb
lesson
row
map
PM
weather
dry
volume
moral
straight
wonderful
expensive
disappear
metal
pool
temperature
gift
grant
ice
declare
recommend
global
tall
capacity
cheap
warn
shoe
Saturday
arise
editor
clean
Chinese
thin
ought
identity
them
smith
literature
Conservative
device
instrument
legislation
shut
bottle
attract
circle
urban
States
improvement
bone
select
Russian
plus
married
hate
conclude
theme
February
engage
dozen
equal
william
correct
researcher
lean
thirty
leaf
academic
willing
mission
empty
reply
component
practical
technical
breath
guard
pocket
acquire
generate
representative
slow
guide
arrange
bedroom
surprise
limited
royal
frequently
knee
fee
park
mostly
negative
initial
enemy
ticket
considerable
democracy
revenue
panel
suit
finding
divide
explore
proper
excellent
fruit
silence
fuel
reject
employer
pleasure
overall
assess
cat
plastic
rural
fairly
explanation
Robert
totally
critic
investigate
neither
medium
desk
normally
nurse
consideration
housing
OK
thick
seriously
Africa
Japanese
description
corporate
combination
asset
ordinary
unable
participant
concentrate
fifty
paint
surround
afford
tie
objective
alive
previously
factory
entry
necessarily
beside
existence
motion
rely
selection
waste
healthy
household
definition
tooth
slip
perspective
consist
nose
formal
estimate
experiment
Ah
terms
joint
discipline
somehow
trend
chain
wing
cook
criticism
expand
connect
mhm
ancient
shadow
noise
immediate
busy
steal
notion
soil
equally
typical
upper
latter
struggle
outcome
henry
shout
rare
winner
gate
minority
escape
nevertheless
root
distribution
appreciate
liberal
narrow
intelligence
settlement
careful
novel
funny
usual
acknowledge
meanwhile
flow
relevant
closely
error
succeed
curriculum
display
ourselves
pursue
beauty
reduction
exhibition
lake
incident
impose
Mary
tear
angry
tank
fashion
gentleman
sick
brown
actor
vary
emergency
cool
unique
initiative
double
fix
tone
approve
yellow
abuse
stress
wage
alternative
welfare
medicine
sugar
priority
politician
surely
blame
soul
characteristic
widely
beach
poll
transfer
predict
mass
pilot
stretch
surprised
cabinet
flat
expectation
sweet
defend
somewhat
comfortable
elsewhere
beneath
terrible
crew
inform
mainly
engineer
phase
complain
Edward
mix
chest
vast
topic
proportion
milk
setting
accuse
intention
wake
recover
unfortunately
request
emotional
mirror
significantly
locate
observation
reasonable
creation
shift
height
substantial
enterprise
dance
illustrate
passage
except
implication
folk
frame
muscle
Thomas
wash
etc
recognition
retain
salt
governor
achievement
brief
age group
ahead of
air base
air force
air power
air strike
all-out
all-star
all-time
art form
at least
back room
bad debt
balance of payment
balance of power
balance sheet
bank account
bank holiday
base rate
basis point
be sick
best man
big business
big city
big deal
big fish
big money
big name
big time
birth control
birth rate
black hole
black market
black smith
blood pressure
blood test
boat people
bottom line
box office
break down
break-in
bring about
build-up
building block
building site
building society
by means of
care for
case study
cash flow
central government
centre stage
chain reaction
check-up
child benefit
city hall
civil service
civil war
clear-cut
close season
close-up
code of conduct
code of practice
coffee shop
coffee table
cold war
colour scheme
commercial bank
community service
company car
cost of living
council tax
county council
court of appeal
cover version
cover-up
cross-country
cup tie
current account
dance floor
daughter-in-law
day care
day off
day trip
day-to-day
dead end
death rate
death row
death sentence
department store
dinner party
dinner table
director general
double standard
down payment
drop-off
due to
end result
ever more
extra time
face value
fact of life
fail-safe
fair play
fall over
family doctor
family planning
fan club
far east
far off
far out
fast track
father-in-law
feature film
feel sick
financial year
fine art
first aid
first ever
first floor
first hand
first lady
first night
first person
first-class
first-rate
follow on
follow-up
food chain
foreign exchange
frame of mind
free enterprise
free will
front line
front page
full-scale
full-size
full-time
garden centre
gas station
general election
general public
general strike
give birth
go bad
go down
go up
good at
good for
ground floor
ground rule
ground work
half-time
head of state
head start
head way
health food
heart failure
heavy industry
heavy metal
high court
high ground
high point
high street
high technology
high water
hit list
home office
home owner
hot air
hot spot
housing association
housing benefit
housing estate
housing project
human being
human nature
human race
identity card
in case
in charge of
in control
in exchange
in front
in memory of
in the end
income support
industrial action
industrial estate
information technology
involved in
know-how
large-scale
late-night
law and order
leading article
leave out
left-hand
legal aid
life insurance
life sentence
light year
line-up
lip service
little finger
living standard
local authority
local time
long-distance
long-range
love affair
love life
love story
machine gun
machine tool
main land
main road
make sure
man date
market research
market share
mass media
meeting place
middle age
middle class
military police
military service
mirror image
money market
money supply
mother-in-law
motion picture
music hall
nation state
national government
national insurance
national park
national service
natural gas
natural history
new town
new wave
news conference
number one
number plate
oil well
old age
old boy
old girl
old guard
old lady
old master
on board
on purpose
on-screen
one-man
one-off
one-time
one-way
open letter
open market
opening night
opinion poll
ought to
out of touch
out of work
overall majority
own goal
part-time
party line
party political
party politics
pay attention
personal best
personal computer
point of view
police force
police officer
political science
poll tax
power base
power line
power plant
power station
press conference
press officer
press release
pressure group
price war
prime minister
prime rate
prime time
private enterprise
private eye
private school
private sector
production line
public company
public opinion
public school
public sector
public service
public works
push-up
put out
quality control
question mark
real estate
real life
real world
red tape
refer to
rely on
right-hand
rock and roll
rock bottom
rock garden
role model
role play
round table
round trip
royal family
rule of law
safe area
sales tax
school board
school boy
sea level
season ticket
second best
second thought
security guard
sell-out
service industry
set fire to
set piece
short cut
short story
show business
single parent
sister-in-law
slow motion
so that
so-so
social democratic
social life
social order
social science
social security
social work
social worker
son-in-law
sound system
special effect
special offer
speed limit
stand-up
standard of living
state of mind
state school
state-of-the-art
stick out
still life
stock exchange
stock market
straight away
subject matter
success story
such as
summer time
take action
take advantage of
take part
talk show
task force
tax break
tax relief
tax return
telephone number
test case
test match
test pilot
the rest
third party
time limit
time trial
title track
top-up
town hall
track record
track suit
trade mark
trade union
trade-off
training camp
travel agent
trust fund
two-way
under control
unit trust
up front
up to date
upper class
upper lip
vote of confidence
vote of no confidence
walk of life
walk-on
water supply
way of life
welfare state
well-being
wild flower
wine bar
work of art
world view
world war
world-class
credit card
exchange rate
living room
bus stop
post office
account for
in order to
traffic light
look forward to
deal with
primary school
cut up
pocket money
film star
space station
by accident
take notice of
grow up
some day
each other
one another
rather than
in common
common sense
soft drink
look after
as soon as
instead of
at first
first name
red light
black and white
body language
head teacher
hot dog
fast food
computer game
next door
phone call
fresh air
next to
police station
take place
car park
ball game
be going to
sit down
stand up
look at
look for
have to
take care
get on
get off
used to
old man
all right
go wrong
high school
no one
thank you
because of
of course
as well
community centre
off duty
in public
consumer goods
income tax
theme park
spread out
heart attack
consist of
in detail
in general
absence
journey
introduction
prospect
roof
grade
contemporary
criminal
emphasis
grass
appoint
plenty
regime
anywhere
resolution
elect
massive
channel
publication
signal
golden
golden age
meat
knock
expense
grab
atmosphere
foundation
secure
time zone
zone
weak
participate
supreme
am
landscape
grand
interpretation
solve
virtually
whereas
passenger
column
sharp
investor
diet
John
classroom
mm
gap
taste
enormous
shirt
T-shirt
finance
comparison
permit
iron
theatre
attach
marketing
negotiation
concentration
concentration camp
producer
aircraft
advance
in advance
Japan
engineering
tired
wheel
championship
free kick
kick
assistance
beer
territory
decline
guilty
unusual
working capital
working class
working group
working party
unlikely
judgment
native
variable
mine
advise
assumption
capable
pour
truly
apparent
secret
secret police
secret service
top secret
suggestion
hat
aside
aside from
cloud
specifically
basically
severe
bond
airport
fat
abandon
truck
Ltd
golf
golf ball
golf club
golf course
photo
bomb
coast
suspect
manufacturer
lucky
capture
Catholic
house arrest
arrest
constant
tension
shock
shock wave
quote
specialist
independence
breast
partly
effectively
intervention
accompany
complaint
CORE
hard core
twelve
chicken
invest
percentage
Irish
bother
political prisoner
prisoner
prisoner of war
host
strongly
imply
impression
deputy
examination
index
share index
treaty
properly
appointment
bind
remaining
make fun of
fun
dominate
reporter
apartment
fundamental
hero
cast
cast iron
voter
saving
snow
perception
dramatic
storm
apart
apart from
drawing board
drawing room
Paris
coat
bed and breakfast
breakfast
convention
pupil
moreover
rarely
crucial
personality
origin
bread
purchase
solid
detailed
witness
layer
resolve
cycle
life cycle
sufficient
exception
implement
permanent
steel
lovely
gene
Edinburgh
inner
inner circle
inner city
celebrate
deeply
self
self-control
self-help
self-interest
self-respect
self-sufficient
ultimately
involvement
square
rush
rush hour
bowl
perfectly
glad
planet
silent
seed
rapidly
oppose
minor
everywhere
mechanism
attractive
valley
supporter
grand jury
jury
forty
cigarette
preserve
tip
surgery
switch
heavily
sad
construct
boot
cream
double cream
ice-cream
ice cream
proud
urge
revolution
parliament
tower
tower block
resistance
command
definitely
via
variation
Inc
expose
habit
acid
acid rain
blue chip
chip
boss
lock
hello
emotion
fifteen
hire
wedding
unemployment
interaction
dish
preparation
Friday
vital
symptom
corporation
illness
philosophy
glance
sequence
representation
compete
creature
elderly
champion
withdraw
assist
external
bend
print
small print
phrase
reputation
occupy
ideal
drag
visual
unlike
senate
poem
jacket
sand
incorporate
mood
distinction
vegetable
competitive
Spanish
retire
discovery
membership
peak
talent
journalist
silver
relative
occasionally
odd
essentially
derive
spending money
establishment
main stream
stream
breathe
recovery
depth
protein
knife
substance
quietly
kiss
prayer
justify
ocean
climate
hey
transport
tale
dispute
organise
ethnic
presidential
captain
proceed
restore
Monday
pension
significance
similarly
approval
joke
cope
boundary
originally
primarily
monitor
stir
eliminate
cheese
opposite
opposite number
disaster
pack
gallery
Darlington
conventional
advertising
ill health
ill
pure
interpret
cite
childhood
wet
schedule
string
persuade
Italian
tourist
priest
opponent
musical
musical instrument
alcohol
addition
in addition
valuable
naturally
spokesman
deserve
Tom
mixture
cake
Liverpool
coal
coal mine
slide
anger
port
dismiss
transform
scream
unknown
phenomenon
Jesus
numerous
wealth
fault
Jew
consistent
sensitive
retirement
motor
motor car
whenever
Jewish
false
false start
resist
electronic
throat
perceive
fifth
possess
republic
birthday
violent
buyer
drama
cable
armed
swing
delivery
recommendation
gently
pose
alter
universe
death penalty
penalty
penalty area
wooden
symbol
Martin
friendly
luck
mode
personnel
creative
extensive
initially
pot
poverty
enhance
mail
mail order
pace
partnership
era
electricity
precisely
pollution
analyst
routine
coverage
formation
ian
output
defendant
Corp
barely
nervous
nervous system
regularly
dealer
net
safety net
protest
assembly
assembly line
smell
chamber
bury
visible
rough
extreme
profession
multiple
holy
whisper
load
sum
illegal
evaluation
transition
anxiety
agenda
expansion
sudden death
sudden
participation
Alan
consultant
framework
badly
badly off
adjust
undertake
criterion
USA
furniture
moon
inflation
smooth
observer
shortly
convert
wire
wrap
obligation
install
rank
rank and file
depression
convince
dimension
crop
Italy
constitute
mystery
remarkable
constantly
cheek
negotiate
gender
efficient
calculate
apple
charity
rail
album
dust
smoke
darkness
electric
stomach
overcome
mad
chemical
slight
awareness
psychological
clock
presentation
designer
pink
coalition
bill
Australia
Iraqi
surprising
yours
yours truly
exclude
AIDS
approximately
maintenance
passion
salary
Manchester
infection
manufacturing
extension
test tube
tube
spiritual
bathroom
literary
honest
assure
potato
agricultural
tony
pale
cap
neighbour
twin
barrier
survival
typically
shell
volunteer
gradually
subsequent
junior
dig
detect
radical
stupid
crazy
historian
owe
hence
adviser
new found
journal
principal
heaven
sweep
inquiry
restriction
belt
seat belt
proposed
Stephen
platform
exposure
guarantee
mountain bike
bike
prince
deficit
angle
right angle
custom
efficiency
clinical
statistics
comprehensive
entrance
fortune
pause
DNA
trail
mere
fellow
advanced
stake
burden
submit
constitutional
for instance
instance
distant
PC
tendency
dear
label
frequency
extraordinary
disorder
secondary
secondary school
temporary
relax
laboratory
sink
pipe
Leeds
maker
lane
rapid
bloody
ministry
credit rating
rating
arrival
IBM
pray
ratio
suitable
intense
distinguish
strategic
inspire
gene therapy
group therapy
therapy
commander
snap
confident
civil servant
servant
concert
refugee
evaluate
exciting
draft
India
worried
satisfaction
remote
remote control
accurate
tissue
bell
split
split second
entertainment
shopping centre
shopping list
confront
ally
desert island
desert
complicated
high-profile
profile
database
dependent
abroad
personally
AD
airline
regarding
Christ
ceiling
briefly
smart
differ
bishop
poet
earnings
stable
absolute
brilliant
tight
lover
uncle
export
register
scope
weigh
attorney
attorney general
mount
classic
Jones
tail
assistant
shop assistant
react
ultimate
restrict
graduate
further education
prize
distribute
Wednesday
universal
encounter
delay
proof
liability
Co
transaction
button
clinic
helpful
hard currency
currency
adequate
forever
successfully
blind
alliance
storage
Scottish
permission
essay
mortgage
preference
mayor
demonstration
edition
limited edition
newly
faculty
communicate
inspector
historic
consumption
pride
nearby
headquarters
recording
workshop
scholar
portrait
joy
chart
tongue
recession
behaviour
acceptable
Spain
Andrew
cousin
blood vessel
vessel
butter
bread and butter
imagination
bench
Brian
qualify
rent
poetry
chris
pop
pole position
dirty
toy
Jan
adapt
comfort
province
chocolate
sustain
suicide
strengthen
reflection
satisfy
publisher
loose
loose end
raw
destruction
pitch
pretend
admission
Latin
possession
amazing
constitution
firmly
sake
wipe
Yorkshire
quantity
roughly
digital
borrow
fabric
anne
distinct
operating
operating system
assault
disability
strip
defeat
steady
abortion
flag
gesture
Steve
expenditure
UN
craft
resort
administrative
DEC
forth
widespread
juice
measurement
pregnant
dominant
shelf
occupation
resign
swim
trace
operator
tour operator
literally
conservation
curve
stranger
greatly
funeral
formula
intellectual
gay
brand name
brand-new
brand
conviction
awful
impressive
composition
rid
maximum
remark
satellite
Asian
limitation
leather
bet
fence
tennis
table tennis
Jim
metre
simon
promotion
yield
gear
Russia
ceremony
festival
potentially
joe
psychology
vulnerable
incentive
economics
missile
bean
exceed
clothing
classical
infant
indication
translate
BBC
crown
parish
confusion
absorb
furthermore
behave
curtain
evolution
graham
palace
mad cow disease
cow
crash
desperate
nowhere
continuing
jane
lecture
shrug
aggressive
guideline
Glasgow
recipe
plot
biological
railway
carbon
guitar
mutual fund
mutual
ban
reserve
nerve
Israeli
gang
fate
kingdom
rub
sophisticated
tunnel
portion
teenager
brick
prominent
sixty
input
asleep
fall asleep
insight
tap
friendship
mouse
bible
summit
gentle
capital punishment
punishment
van
mill
reinforce
peer
genuine
fig
disk
agriculture
fiction
science fiction
innocent
empire
discourse
venture
venture capital
architecture
correspondent
reward
shade
ownership
hip
bid
seize
undergo
highlight
tournament
giant
consciousness
wander
killer
implementation
episode
sauce
tremendous
virus
pile
evolve
lend
architect
premise
flesh
horror
dirty trick
hat trick
trick
respectively
altogether
equation
margin
profit margin
squeeze
plain
corridor
embrace
Philip
eleven
modest
minimum
freeze
counter
acquisition
anticipate
stability
compensation
loud
bath
Wilson
explosion
collapse
surprisingly
controversy
enthusiasm
virtue
ingredient
acceptance
wise
garage
ease
weakness
entitle
prompt
replacement
lifetime
lead singer
singer
flee
continuous
strain
guidance
anxious
patch
module
inevitable
cotton
fade
tragedy
assign
celebration
conscious
self-conscious
lab
excitement
consult
emission
spin
parking
parking lot
frequent
announcement
adventure
Thursday
dialogue
carpet
circuit
flame
weekly
occasional
curious
racial
criticize
fixed
evident
castle
theoretical
sigh
provided
bite
grain
black pepper
red pepper
pepper
collective
unity
myth
amendment
pig
Margaret
organ
athlete
shareholder
precise
tomato
compose
advocate
cottage
grateful
sixth
sixth form
genetic
genetic engineering
organic
identification
voluntary
controversial
overlook
uniform
residential
adjustment
aunt
pan
slope
burst
determination
self-determination
companion
swear
dare
admire
slave
romantic
Th
prosecution
tackle
cattle
respondent
fantasy
heel
presumably
assert
pen
grandmother
administrator
specify
gaze
competitor
utility
musician
outstanding
battery
pleasant
attribute
wound up
wound
experimental
privilege
consume
exact
deck
dollar
bare
menu
strict
float
devote
age of consent
consent
accommodation
comprise
super
brush
detective
hypothesis
Tuesday
afterwards
lewis
painful
rope
lee
hurry
palm
logic
fighting
bitter
excuse
defense
self-defense
crack
alarm
reverse
automatically
educate
uncertainty
pit
Taylor
everyday
enforcement
structural
import
rat
naked
silly
deposit
continued
chase
commonly
ideology
rhythm
departure
transformation
plaintiff
tenant
stroke
invasion
terror
shine
laughter
injure
autumn
physically
govern
thereby
integration
heritage
rice
capability
sheep
Elizabeth
merchant
merchant bank
politically
practitioner
discrimination
piano
supplier
repair
steam
shore
readily
outer
outer space
dose
inspection
reliable
Cambridge
clerk
divorce
greet
format
integrate
opera
opera house
toss
interior
interior design
alongside
innovation
elite
interrupt
highway
reception
institutional
ghost
recruit
Belfast
besides
anniversary
particle
mess
clue
expertise
swallow
Luke
harm
AI
scandal
resemble
cloth
hungry
render
shelter
insect
diversity
suspend
founder
founder member
disabled
attraction
subsequently
holder
hers
labour
labour force
labour market
policeman
sail
wherever
painter
shower
aircraft carrier
carrier
communist
Adam
horizon
trap
modify
assignment
sharply
countryside
bunch
cease
superior
lightly
sin
peasant
contest
clause
unexpected
Canadian
viewer
echo
receiver
initiate
Sarah
pet
electrical
jet
motivation
suspicion
courage
judicial
fighter
freedom fighter
pond
domain
sweet corn
corn
dining
dining table
dining room
allegation
motive
grave
forgive
beg
explode
crystal
crystal clear
oven
certificate
essence
investigator
needle
Rome
effectiveness
compound
photographer
grandfather
generous
lung
invent
inevitably
leap
wealthy
regardless
silk
mate
running mate
boom
await
softly
orange
basket
impress
cancel
temple
grip
gas mask
mask
terrorist
interval
identical
publicly
retail
complexity
disagree
physician
Birmingham
outline
activist
tactic
midnight
tim
blade
norm
undermine
reservation
immigrant
Thatcher
nigel
nail
wisdom
colony
economist
accommodate
revolutionary
exclusive
drift
enforce
pregnancy
mud
concrete
physics
diary
frustration
Islamic
considerably
tent
traditionally
exhibit
upset
sculpture
sue
jail
monthly
hesitate
hi
segment
salad
tobacco
automatic
death squad
squad
deliberately
helicopter
consensus
invitation
sandwich
Dutch
equity
bullet
coin
fraud
accomplish
institute
blanket
subtle
rebel
williams
skirt
soup
duck
solar
developer
ha
ha ha
spring onion
onion
angel
mechanical
Washington
lamp
nineteenth
regulate
grin
tide
kit
consequently
sympathy
equivalent
flexible
gloucester
immigration
handful
intensity
withdrawal
exploit
rabbit
rival
summary
plead
necessity
legislative
condemn
shooting
Olympic
differently
quit
reasonably
comedy
toe
intelligent
charter
upstairs
diagnosis
oral
disappointed
surgeon
artistic
satisfied
fiber
magic
miracle
execute
commissioner
pub
doctrine
diverse
lawn
administer
tribe
script
separation
defensive
legend
sanction
nightmare
yell
businessman
banking
nut
publicity
ambition
harsh
hint
cooperation
Johnson
French
killing
Scott
reluctant
correlation
Israel
shortage
baseball
tune
bureau
turkey
Iraq
residence
sept
barrel
random
hardware
twist
shame
odds
odds-on
compromise
convey
legitimate
container
simultaneously
constraint
wildlife
till
objection
guilt
fold
fluid
lap
indicator
pie
liberty
thoroughly
powder
psychologist
lifestyle
spectrum
statute
assemble
cluster
characterize
flash
artificial
artificial intelligence
depict
glove
diplomatic
eager
excited
gross
fitness
informal
sheer
toilet
discount
evil
drain
monster
radiation
portfolio
underlying
SAM
envelope
decent
oxygen
decrease
delicate
neil
sponsor
girlfriend
timing
socialist
peaceful
dramatically
prior
doorway
mild
facilitate
emphasise
realistic
taxpayer
slice
limb
resume
loyalty
rational
monetary
silver medal
medal
gold medal
spell
timber
eighty
logical
lemon
questionnaire
continent
elbow
conversion
mixed up
Christianity
collector
lion
ugly
jean
expected
hopefully
colonial
vendor
chronic
ridiculous
flood
drinking water
paragraph
mineral
mineral water
Patrick
stimulus
eighteen
fool
Joseph
beam
cop
headline
log
Asia
hunt
overseas
cave
keen
keen on
Moscow
boost
habitat
sole
pump
ken
Ruth
calculation
moderate
nineteen
missing
statistical
disturb
ward
horn
abstract
incredible
rescue
casual
Palestinian
suck
disc
productivity
purely
prediction
consistently
unite
conception
beef
engagement
clever
dump
poster
steep
scared
functional
sword
equip
valid
elegant
integrity
horrible
illustration
uncertain
Canada
isolate
fleet
mortality
faint
cabin
entity
endless
rider
chaos
veteran
spectacular
completion
mathematics
repeatedly
cliff
Arthur
dirt
accent
scenario
well known
well-known
counterpart
lonely
ritual
sixteen
transmission
happiness
officially
starting point
mentally
medieval
food processor
processor
word processor
scatter
stem
confine
handsome
best seller
seller
adoption
associated with
distinctive
attendance
flexibility
youngster
exploration
Bristol
removal
contractor
cos
glory
amongst
actress
filter
molecule
mum
honey
sacred
isolation
melt
desperately
China
bulk
percent
imperial
bonus
required
stimulate
correctly
pursuit
fourteen
survivor
alleged
conceive
fragment
nonetheless
descend
wrist
technological
slam
praise
diamond
consultation
comply
strictly
devise
nest
canal
about to
above all
abuse of authority
abuse of power
academic degree
academic discipline
academic freedom
academic program
academic title
academic world
accept an order
access method
accident at sea
account book
account name
account number
across the board
act as
act for
act of god
act on
act up
action figure
action movie
action plan
active area
active duty
actual value
add in
add on
add up
additional article
additional budget
address book
adult male
adult tooth
african development bank
after tax
against the wind
age limit
agree on
agree upon
aim at
aim to
air ball
air block
air bottle
air bridge
air gun
air mass
air passage
air plant
air pocket
air show
air tank
air temperature
air ticket
air traffic control
all alone
all along
all around
all at once
all day long
all in all
all night
all night long
all of
all over
all over the place
all ready
all the more
all the time
all the way
all the year round
all together
all year long
allow for
along with
alternative fuel
alternative medicine
American football
among them
amount due
amount to
ancient history
and so
and such
and then
and what not
and yet
Animal Farm
animal power
animal skin
annual budget
annual general meeting
annual interest
annual leave
annual meeting
annual rate of growth
annual report
annual ring
another day
answer back
answer sheet
any more
any old how
appear on the scene
appear to be
area code
argue over
around the world
arrange for
art editor
art object
art school
article of faith
as above
as before
as early as
as early as possible
as ever
as far as possible
as for
as good as
as long as
as many as
as much as
as much as possible
as quickly as possible
as though
as to
as usual
as well as
as yet
ask about
ask after
ask around
ask for help
ask for trouble
ask the way
associate professor
associate with
at all
at any rate
at any time
at best
at every turn
at first sight
at full speed
at hand
at large
at long last
at one go
at one time
at peace
at present
at that time
at the end of
at the moment
at the time of
at the very least
at this moment
at this point
at top speed
at will
attend class
attend court
attend to
attend upon
average income
average person
average value
avoid damage
away from
baby tooth
back cover
back door
back down
back end
back of beyond
back out
back panel
back pay
back seat
back side
back to back
back to front
back up
background count
background knowledge
background music
background process
bad breath
bad egg
bad guy
bad language
bad news
bad person
bad weather
balance arm
balance due
balance scale
ball boy
ball of fire
band together
bank card
Bank of England
bank run
bank statement
bar girl
base camp
base hit
base line
base number
base pair
base pay
base point
base station
basic law
basic rate
battle against
battle cry
battle group
battle line
Battle of Britain
be limited to
be sure to
bear fruit
bear in mind
bear market
bear responsibility for
bear with
beat back
beat down
beat it
beat time
beat up
beauty sleep
become aware of
become due
bed sheet
before this
beside the point
Better late than never
beyond belief
beyond compare
beyond description
beyond expectation
beyond hope
beyond measure
beyond recognition
big gun
big picture
big shot
big stick
big talk
bird call
bird strike
birth mother
bit by bit
black and white picture
black bear
black box
black death
black eye
black forest
black lead
black out
Black person
Black Sea
block up
blood bank
blood cell
blood flow
blood group
blood loss
blood relation
blood sugar
blood type
blow hole
blow hot and cold
blow off
blow out
blow up
blue blood
blue shift
board game
board member
board out
boat race
body and soul
body bag
body double
body hair
body length
body of water
body part
body shop
body size
body type
body weight
bone black
bone meal
book bag
Book of Job
border district
border line
border on
border region
bottle shop
boy band
brain cell
brain damage
brain dead
brain death
brain disease
brain sugar
brain trust
brain wave
branch line
branch off
branch office
branch point
break an agreement
break away
break away from
break even
break faith
break fresh ground
break ground
break in
break into
break new ground
break off
break open
break out
break out of prison
break the ice
break through
break up
break wind
break with
breath of fresh air
bridge loan
bridge over
bright blue
bright spot
bring along
bring down
bring forward
bring in
bring into
bring into being
bring into play
bring the house down
bring to
bring to an end
bring to life
bring to mind
bring together
Brown University
build up
building complex
building under construction
burn down
bus bar
bus station
business activity
business address
business administration
business application
business card
business class
business community
business deal
business district
business executive
business line
business management
business news
business opportunity
business school
busy season
busy with
but also
but for
buy back
buy in
buy it
buy on credit
buy out
buy time
buy up
by all means
by and by
by and large
by chance
by contrast
by far
by force
by name
by nature
by no means
by surprise
by the time
by turn
by way of
cabinet minister
call at
call attention to
call for
call girl
call in
call into question
call loan
call on
call out
call to account
call together
call upon
camp bed
camp david
camp out
cancer cell
capital city
capital construction
capital market
capital of France
capital of Ireland
capital of Northern Ireland
capital of South Africa
capital stock
car door
car factory
car window
card game
card reader
care about
carry along
carry everything before one
carry forward
carry the can
carry through
case history
case in point
case law
cash basis
cash flow statement
cash in hand
cash out
catch cold
catch on
catch on fire
catch sight of
category theory
cause and effect
cause damage to
cause trouble
cell culture
cell division
cell phone
cell wall
central administration
Central Africa
Central America
central bank
central committee
Central Europe
Central Exchange
central moment
central office
central point
central theme
chain link
chain store
chairman of the board
chance event
chance upon
change into
change over
change shape
change the subject
character code
character set
character size
charge forward
charge to an account
check box
check mark
check out
check through
check up
check up on
chest pain
chest voice
chief editor
chief executive
chief executive officer
chief financial officer
Chief Justice
chief of Staff
chief representative
child support
Chinese character
chinese language
Christmas card
Christmas Island
christmas time
church member
city council
city district
city state
civil administration
civil appeal
civil case
civil code
civil court
civil law
class number
class struggle
clean out
clear away
clear land
clear off
clear the way
clear up
client application
close at hand
close down
close in on
close up
club together
code name
code page
code sign
code word
coffee house
coffee machine
cold front
cold plate
cold shoulder
cold water
cold wave
cold weather
collect call
collect material
college student
come about
come across
come again
come and go
come by
come clean
come close
come down
come first
come in useful
come into being
come into contact with
come into the world
come into view
come of age
come off
come out
come out top
come over
come round
come through
come to
come to an agreement
come to an end
come to life
come to light
come to mind
come to nothing
come to power
come together
come under attack
come up
come up with
come upon
come what may
come with
comment on
commercial activity
commercial enterprise
commercial firm
committee meeting
committee member
common bed
common cold
common difference
common factor
common ground
common interest
common knowledge
common language
common law
Common Market
common measure
common name
common people
common person
common practice
common program
common salt
common stock
common year
communication line
communication system
community chest
compare to
complete set
complex number
complex plane
complex system
component force
component part
computer industry
computer language
computer memory
computer network
computer science
computer scientist
computer software
computer system
conference call
conference room
conference table
confidence level
confidence limit
conflict of interest
conflict with
Conservative Party
consider and decide
construction cost
construction plan
construction site
construction worker
consumer protection
contact surface
content word
contract bridge
contract law
contract out
contract work
contrast medium
contrast with
control desk
control flow
control panel
control room
cook up
cool off
copy editor
copy out
count as
count down
count on
count out
country code
country music
county court
county line
county seat
county town
course credit
course of action
course of disease
course of study
course of treatment
court of law
cover charge
cover letter
cover over
cover song
cover up
credit crisis
credit hour
credit limit
credit risk
credit side
credit system
credit union
crew cut
crew member
crew neck
critical mass
critical phase
critical point
critical state
critical time
cross bar
cross country
cross flow
cross off
cross out
cross over
cross product
cross the line
crowd in
crowd out
crowd together
cry out
culture medium
current asset
current period
current price
current situation
current state
current trend
current year
cut across
cut away
cut back
cut down on
cut down the price
cut in line
cut into
cut off
cut out
cut short
daily wage
dance hall
dance music
dark brown
dark horse
dark red
data bus
data communication
data entry system
data flow
data link
data network
date from
date of birth
date of issue
daughter cell
day after day
day and night
day by day
day job
day of the month
day of the week
day shift
dead body
dead language
dead letter
dead loan
dead loss
dead person
Dead Sea
dead space
dead spot
dead weight
deal in
death wish
debt instrument
decision tree
Deep Blue
deep red
deep space
deep water
deliver goods
deliver to
demand loan
democratic party
department head
department of justice
depend upon
development bank
device driver
die by violence
die down
die hard
die of old age
die out
die young
dinner service
direct current
direct election
direct flight
direct object
direct product
direct tax
display screen
display window
distribution network
district council
district court
divide and rule
divide up
division sign
do away with
do battle
do business
do good
do something
do without
Doctor of Medicine
dog food
dog leg
dog show
domestic animal
domestic flight
domestic help
domestic trade
door to door
double bed
double contact
double room
double star
double vision
down and out
down to
draw back
draw blood
draw in
draw lots
draw near
draw on
draw out
draw up
dream about
drink hard
drink up
drive away
drive letter
drive off
drive out
drop dead
drop down
drop in
drop into
drop it
drop off
drop out
drop shot
drop the ball
dry eye
dry goods
dry ice
dry land
dry mouth
dry out
dry up
duty free
each and every
each month
each year
Early effect
early or late
earn money
earth god
earth science
earth up
East Africa
east african community
east germany
East Sea
east side
eastern europe
eastern standard time
easy money
eat at
eat into
economic activity
economic crisis
economic growth
economic growth rate
economic reform
economic system
edge city
edge in
editor in chief
education grant
educational background
educational institution
educational television
egg cell
egg roll
egg white
either way
election campaign
emergency call
emergency measure
emergency service
emergency treatment
emotional state
employment agent
employment rate
empty out
empty set
empty talk
end face
END line
end of the world
end point
end product
end system
end user
energy crisis
energy level
engage in
engine oil
engine room
environmental protection
environmental science
equal to
error message
essential oil
essential point
estate tax
European Central Bank
European Community
European court of justice
European free trade association
European Union
even function
even if
even more
even now
even number
even up
evening dress
evening party
evening school
every month
every night
every single
every time
every week
every year
examine and approve
exchange value
executive committee
executive council
executive order
executive power
executive secretary
exercise book
exercise yard
exhibition game
exhibition hall
exist in name only
expert in
expert system
extend to
extent of power
eye disease
eye movement
eye shadow
face about
face up to
factory price
fail to
fair ball
fair competition
fair trade
fair value
fall back
fall behind
fall down
fall due
fall flat
fall for
fall from power
fall guy
fall in
fall in love
fall in love with
fall into
fall off
fall on
fall out
fall out with
fall short of
fall sick
fall through
fall to
fall to the ground
familiar with
family history
family property
family status
famous person
far and near
far and wide
farm hand
fashion show
fast break
Father Christmas
feature article
Federal Emergency Management Agency
federal government
federal state
federal system
federal union
feed in
feel about
feel bad
feel empty
feel out
feel sorry for
female horse
few and far between
field army
field of view
field of vision
field theory
field work
fight against
fight back
fight for
figure of speech
figure out
file away
file manager
file out
file transfer
fill up
film industry
film studio
final account
final period
final phase
final stage
financial ability
financial control
financial crisis
financial group
financial institution
financial management
financial market
financial organization
financial relief
financial report
financial system
fine gold
fine line
finger mark
finish off
finish school
fire burn
fire control
fire department
fire engine
fire escape
fire sale
fire station
First Cause
first class
first half
first light
first love
first page
first party
first place
first quarter
first stage
first step
first thing
first time
fish ball
fish for
fish meal
fish out
fit out
fit together
fit up
fit with
fix on
fix up
flat bone
flat chest
flight crew
flight path
floor area
flow of air
flow out
flow over
flow rate
flower bed
flower garden
flower girl
flower show
fly by
fly out
fly over
fly up
folk art
folk dance
follow after
follow suit
follow the crowd
follow the example of
follow through
follow up
Food and Drug Administration
food court
food market
food product
food waste
foot soldier
for ever and ever
for fear that
for nothing
for now
for reference
for reference only
for some reason
for sure
for the benefit of
for the first time
for the most part
for the purpose of
for the time being
force feed
force field
force out
foreign aid
foreign capital
foreign company
foreign country
foreign debt
foreign enterprise
foreign matter
foreign minister
foreign mission
Foreign Office
foreign secretary
forest fire
forest green
forget about it
forget it
form of address
form of government
form word
forward contract
forward motion
forward pass
frame of reference
frame rate
free agency
free and easy
free fall
free from
free market
free of charge
free on board
free pass
free trade
free trade area
freedom of action
freedom of association
freedom of the press
fresh fish
fresh water
from beginning to end
from door to door
from head to foot
from here on
from house to house
from start to finish
from the beginning
from then on
from time to time
from top to bottom
from within
front cover
front end
front yard
fruit drink
fruit fly
fruit tree
fruit wine
fuel cell
fuel gas
fuel oil
full amount
full employment
full house
full of
full of life
full price
full stop
full text
full up
full view
function library
function word
gain ground
game machine
game of chance
game theory
gas supply
gather together
gather up
general education
general investigation
general manager
general medicine
general meeting
general office
general plan
general policy
general rule
general secretary
general store
general trade
general trend
German mark
get ahead
get along
get around
get away
get away from
get away with it
get back
get hold of
get in touch with
get into
get into trouble
get involved in
get involved with
get married
get off work
get on with
get onto
get out
get out of hand
get out of trouble
get over
get ready
get the better of
get through
get to sleep
get up early
get well
give an account of
give away
give birth to
give credit
give evidence
give expression to
give in
give notice
give off
give out
give rise
give rise to
give support to
give thanks
give the game away
give to
give up on
give voice
glass eye
global network
global village
go about
go against
go all out
go along
go along with
go around
go away
go back
go back to
go beyond
go easy
go far
go for
go forward
go in
go in for
go into
go into battle
go into effect
go off
go off with
go on holiday
go on stage
go on strike
go on with
go out of business
go out of control
go over
go round
go round and round
go slow
go soft
go straight
go to
go to market
go to town
go to war
go together
go too far
go well with
go with
going to
gold bar
gold exchange standard
gold leaf
gold standard
good book
good deal
good enough
good faith
good guy
good health
good name
good news
good person
good turn
good word
goods lift
goods train
government employee
government minister
government office
government official
government revenue
Great Bear
Great Britain
great circle
great power
Great Wall
Green Party
ground ball
ground control
ground crew
ground level
ground plane
group theory
growth rate
growth ring
guard against
guest house
guest professor
guide dog
guide line
hair style
half hour
half price
hand and foot
hand back
hand down
hand in
hand over
hand roll
hang about
hang around
hang in the air
hang out
hang up
hang up the phone
happen to be
happen upon
happy hour
happy time
hard copy
hard drive
hard metal
hard time
hard up
hard water
hardly any
hate crime
have an audience with
have an easy time
have faith in
have no choice
have no intention of
have no time for
have no use for
have not
have to do with
head down
head for
head office
health care
hear of
heart and soul
heart rate
heat content
heat control
heat energy
heat engine
heat source
heat supply
heat transfer
heat up
heat wave
heavy duty
heavy oil
heavy water
heavy weapon
hell on earth
help out
here and now
hide away
hide from
high and low
high blood pressure
high chair
high class
High Commission
high definition
high five
high interest
high interest rate
high level
high performance
high place
high pressure
high quality
high sea
high society
high speed
high temperature
historical record
hit back
hit it off
hit man
hit rate
hit the target
hold back
hold in
hold in check
hold off
hold on to
hold onto
hold out
hold together
hold up
hold water
hole in one
hole up
home address
home away from home
home base
home computer
home ground
home loan
home rule
home run
Home Secretary
hope for
horse race
hospital bed
hot line
hot money
hot plate
hot spring
hot up
hot water
hot weather
hour hand
house call
house fly
household name
housing development
human body
human face
human head
human relationship
hundred thousand
Ice Age
ice bag
ice chest
ice over
ice plant
ice sheet
identity element
if not
if only
if so
if you please
immediate cause
important person
in active service
in agreement
in agreement with
in all
in any case
in any event
in bad faith
in between
in black and white
in business
in care of
in charge
in company
in company with
in contact
in contrast to
in control of
in deep trouble
in deep water
in due course
in effect
in every possible way
in fashion
in force
in good condition
in good faith
in good order
in great demand
in great detail
in hand
in heat
in itself
in kind
in light of
in line with
in love
in love with
in motion
in name
in name only
in no time
in no way
in office
in one breath
in one piece
in operation
in opposition to
in order
in order that
in particular
in place
in position
in power
in practice
in private
in reality
in response to
in season
in service
in short
in short order
in short supply
in silence
in single file
in that case
in that way
in the air
in the bag
in the beginning
in the capacity of
in the dark
in the evening
in the first place
in the know
in the light of
in the middle
in the name of
in the near future
in the open
in the presence of
in the red
in the same boat
in the second place
in the wake of
in the way
in the wind
in the wrong
in this
in this connection
in this way
in time
in time for
in total
in touch with
in turn
in view of
in writing
income account
income policy
income statement
independent of
industrial accident
industrial design
industrial injury
industrial park
industrial worker
information age
information agency
information desk
information science
information system
information theory
initial payment
initial point
initial price
initial stage
inside information
instrument of credit
insurance company
insurance policy
intelligence office
intend to
interest group
interested in
interested party
interested person
internal energy
internal force
internal injury
internal medicine
international call
international community
international court of justice
International Date Line
international fair
international law
international trade
international unit
introduce into
investment bank
issue an order
job application
job title
join up
joint conference
joint operation
joint project
joint statement
joint stock
jump out
jump over
jump the gun
jump the track
jump up
just as
just in case
just in time
just right
just the thing
justice department
Justice of the Peace
keep an eye on
keep away from
keep company with
keep cool
keep down
keep fit
keep in order
keep off
keep out
keep step with
keep the law
keep the peace
keep time
keep under
keep up
keep up with
keep warm
keep watch
key in
key point
key post
key word
kid around
kill off
kill time
kitchen waste
know for sure
know the score
knowledge base
Lady Day
lady of the house
Lake District
land area
land management
land of nod
land reform
land tax
large number
large scale
last day
last time
last year
later on
laugh away
law case
law court
law firm
law of the land
law school
lay down
lay in
lay low
lay off
lay out
lead away
lead by the nose
lead on
lead role
lead story
lead the way
leading figure
leading light
leading role
leaf through
League member
league table
lean against
lean forward
lean on
lean over
learn about
learn by heart
learn of
least value
leave behind
leave off
leave office
leave the country
leave word
Left Bank
left hand
left out
left over
left side
left wing
legal action
legal case
legal code
legal force
legal holiday
legal person
legal principle
legal responsibility
length of service
let alone
let blood
let down
let drop
let go
let go of
Let it be
let off
let out
let pass
let slip
letter of credit
letter paper
letter sheet
level off
level surface
level the score
Liberal Democrat
liberal education
Liberal party
lie down
lie in
lie in bed
lie in wait
lie in wait for
lie low
lie to
lie waste
life force
life form
lift off
lift up
light brown
light green
light industry
light machine gun
light meal
light music
light red
light source
light stick
light up
light water
light wave
like that
limit down
limit to
limit up
limited company
line break
line feed
line judge
line of battle
line of business
line of sight
line up
link together
link up
list price
listen in
listen to
little girl
live action
live it up
live together
live up to
check in|1797
front desk
cash machine
interest rate
small talk
catch up
band score
fill in
fit in
subject line
I
a
eye contact
book a flight
a direct flight
school gate
bank transfer
security check
check in at a hotel
open an account
student loan
on loan
pay in cash
take an order
health insurance
emergency room
exchange student
in exchange for
for sale
on sale
make small talk
have a nice weekend
catch up with
with pleasure
my pleasure
folk music
take an interest in
on credit
reading passage
have an argument with
score a goal
application form
apply for
apply to
fill in a form
settle down
settle in
fit in with
feel comfortable with
the head office
a former colleague
a sales manager
a general manager
a private secretary
a department store
hold a meeting
attend a meeting
on file
a file name
work experience
learn from experience
apply for a position
in a difficult position
a full-time employee
step forward
in reply to
an active participant
put forward a proposal
accept a proposal
sign a contract
break a contract
a potential client
a great deal of
over budget
make an investment
foreign investment
in stock
the stock market
campaign for
meet a target
carry out a task
make progress
in progress
deliver a speech
deliver on a promise
be responsible for
take a risk
at risk
under the leadership of
a basic concept
the concept of freedom
by definition
a clear definition
from a different perspective
data analysis
in the final analysis
with reference to
a reference book
carry out a survey
a blood sample
a free sample
collect data
acquire knowledge
acquire a skill
adopt a policy
adopt a child
assess the risk
assess the damage
declare war on
nothing to declare
demonstrate how to use a machine
emerge from
enable someone to succeed
ensure safety
establish contact with
establish a rule
generate interest
identify with
identify the cause
illustrate a point
impose a tax on
insist on
investigate a crime
a product launch
maintain order
obtain information
promote a new product
have access to
gain access to
have no alternative but to
alternative energy
in every aspect
an authority on
capacity for learning
fall into a category
face a challenge
challenge someone to a race
make a commitment
a key component
be concerned about
come into conflict with
a conflict of interest
as a consequence
in the context of
in crisis
an energy crisis
in demand
meet the demand
school discipline
an academic discipline
to some extent
to a large extent
a key factor
function as
from generation to generation
an identity card
cultural identity
by implication
without incident
take the initiative
a financial institution
emotional intelligence
with the intention of
a key issue
the final outcome
foreign policy
in principle
a matter of principle
give priority to
a top priority
follow the procedure
in the process of
in proportion to
out of proportion
tax revenue
annual revenue
a source of income
social status
be appropriate for
in brief
a brief visit
a considerable number of
domestic market
domestic violence
be essential to
the initial stage
an objective test
achieve an objective
the previous day
previous to
a primary concern
be relevant to
relevant experience
a substantial amount of
major in
a major problem
the national curriculum
under stress
stress the importance of
have confidence in
in confidence
focus on
out of focus
social welfare
animal welfare
in the minority
a software engineer
a social network
a computer network
be patient with
be careful with
be serious about
best friend
work with a partner
guest room
be my guest
husband and wife
a couple of
a married couple
trust in
in person
stay healthy
healthy food
take medicine
Chinese medicine
in pain
have a rest
the rest of
do exercise
lose weight
put on weight
get hurt
share with
a fair game
book fair
mix up
add to
cut down
brown sugar
a little salt
buy something for someone
sell out
sell well
at a low price
a cheap ticket
too expensive
pay for
pay attention to
make money
a regular customer
the same size as
spend money on
travel by train
go on a trip
school trip
train ticket
ticket office
a map of the world
stay at a hotel
on the beach
tour guide
on camera
a foreign country
foreign language
turn on
turn off
cross the road
go straight on
around the corner
in the corner of
a block of ice
in the north of
in the south of
the Far East
in the east of
in the west of
in the distance
keep your distance
far away
so far
across from
get along with
come along
go through
protect the environment
plastic bag
a waste of time
protect from
save energy
full of energy
reduce waste
reduce by half
science and technology
modern technology
screen time
take a message
text message
video game
video call
have a gift for
have a party
by tradition
Chinese culture
a piece of news
watch the news
in the newspaper
fashion magazine
TV program
computer program
a job interview
weather report
school report
film director
main character
see a film
a piece of information
a famous author
the first chapter
the title of the book
turn the page
home page
describe as
rock band
sing a song
folk song
on stage
at this stage
art exhibition
on earth
by land
land on
on fire
catch fire
make a fire
car accident
in danger
out of danger
safe and sound
stay safe
warn of
allow someone to do
take a break
put up a notice
book review
make a mistake
by mistake
improve on
make a sentence
take a test
a dream come true
dream of
reach a goal
succeed in
be a great success
fail to do
try on
have a try
make an effort
achieve a goal
encourage someone to do
lose a game
lose heart
think about
think of
believe in
believe it or not
agree with
agree to do
prefer A to B
discuss with
the reason for
for this reason
in my opinion
in fact
certainly not
no problem
come true
a true friend
keep the change
become interested in
increase by
increase to
happen to do
happen to
in the past
half past six
in the future
modern life
how many
a great many
how much
too much
very much
quite a few
little by little
some of
any time
not any more
old enough
enough money
half an hour
cut in half
both of
each of us
every day
one after another
the same as
at the same time
be different from
get better
more than
more and more
once more
most of
at most
less than
be similar to
a special day
be popular with
a popular song
play an important part in
begin with
to begin with
stop to do
at the start of
start the car
keep in touch
bring back
bring up
carry on
carry out
send for
receive a gift
return to
in return
arrive at
arrive in
leave for
ask for leave
enter a competition
climb up
throw away
catch a cold
catch the bus
pull down
pull out
drop out of school
a drop of water
hold on
take the lift
give someone a lift
a big hit
get to know
as we all know
remember to do
forget to do
guess what
have a guess
decide to do
decide on
hope to do
give up hope
make a wish
no wonder
worry about
never mind
keep in mind
choose to do
choose from
tell a story
tell a lie
tell the difference
explain to
repeat after me
keep a promise
break a promise
thank you for
thanks to
invite someone to do
introduce to
complain about
complain to
a stone bridge
all year round
a round table
take root
on the island
before long
the day before yesterday
after all
during the day
not until
for a while
after a while
ever since
not yet
just now
just a minute
for ever
than ever before
long ago
a moment ago
see you soon
stand still
once upon a time
at once
as if
what if
however hard
even though
whether or not
except for
without help
someone else
anyone else
everyone else
nobody else
something to eat
something new
anything else
anything but
nothing but
have nothing to do with
somewhere else
phone number
a number of
one by one
one day
two or three
half past eight
wait a second
the third time
twenty-one
colour the picture
turn red
blue sky
the Yellow River
green tea
green light
black tea
brown bear
dark blue
after dark
family name
family tree
big brother
little brother
big sister
little sister
a baby girl
an only child
full name
shake your head
long hair
cut your hair
face to face
arm in arm
hand in hand
put up your hand
table leg
on foot
wild animal
farm animal
walk the dog
fish tank
ride a horse
fresh fruit
a hot drink
a glass of water
a glass of milk
a cup of tea
black coffee
ice water
a cup of coffee
the World Cup
a bottle of water
have lunch
lunch break
have dinner
eat out
eat up
a good cook
a plate of fruit
go to school
after school
have a class
after class
library card
music lesson
learn from
ask a question
answer a question
have no idea
good idea
read a book
picture book
a piece of paper
write a letter
capital letter
Chinese New Year
Chinese food
science lesson
art room
listen to music
history book
computer room
wash clothes
change clothes
dress up
go home
at home
live in
open the door
shop window
the Great Wall
go to bed
make the bed
set the table
draw a picture
take a picture
lunch box
watch television
answer the phone
the key to the door
nature park
in the sun
in the sky
by air
Christmas tree
West Lake
climb a mountain
up the hill
by the sea
all over the world
travel around the world
have a cold
warm up
cool down
heavy rain
in the rain
a strong wind
summer holiday
winter holiday
in January
May Day
Sunday morning
the day after tomorrow
good morning
in the morning
good afternoon
in the afternoon
good evening
good night
at night
on time
have a good time
wait a minute
all day
next week
last week
last month
this year
New Year
right now
from now on
early in the morning
be late for school
next year
last night
at last
by car
by bus
school bus
by train
train station
by plane
paper plane
by ship
by boat
in the street
in the country
in the city
on the farm
go to the park
go to hospital
Chinese restaurant
science museum
good job
find a job
go to work
hard work
at work
see a doctor
factory worker
football team
play ball
play football
football match
run away
long jump
high jump
run a race
win a game
paint a picture
write down
write to
play with
watch TV
watch out
wake up
wash your face
go to sleep
go on
come in
come from
come back
take a walk
drive a car
nice to meet you
visit a museum
wait for
stay at home
stay up late
open the window
close friend
close to
look like
see you
hear from
hear about
speak to
talk to
talk about
ask for
the right answer
call back
shout at
TV show
show around
do some reading
have a look
take off
give back
give up
put on
put away
get up
find out
want to do
need to do
would like
like this
with love
help with
help yourself
move to
feel well
feel like
Happy New Year
a fine day
say sorry
be angry with
be afraid of
be surprised at
smile at
laugh at
young people
short hair
how long
how old
a kind of
keep quiet
be good at
be good for
be bad for
be bad at
run fast
slow down
heavy traffic
light blue
turn on the light
be full of
an empty box
clean the room
clean up
take it easy
a difficult question
work hard
turn right
a low price
low voice
be busy with
a busy street
free time
for free
on Sunday
under the tree
behind the house
beside the river
near here
turn left
on the left
in front of
front door
go inside
go outside
come here
over there
up and down
at the back of
go out
out of
look out
what about
what time
where to
why not
which one
this morning
after that
me too
let us
not at all
the other day
yes or no
a lot of
once a week
an hour
the same
and so on
you and me
one or two
so many
I think so
far from
give it to me
turn into
for example
for a week
how about
one of
by the way
as tall as
be careful
be from
could you please
may I come in
must not
will you please
would like to
should not
how often
again and again
very well
just then
since then
get together
together with
be independent of
modern society
senior citizen
freedom of speech
on duty
take responsibility for
customer service
at your service
local government
the public
break the law
by law
commit a crime
call the police
judge by
in court
a piece of evidence
in prison
go to prison
market economy
economy class
foreign trade
the film industry
make a profit
the cost of living
river bank
in debt
pay off a debt
annual income
can afford to do
do an experiment
in theory
do research on
as a result
result in
teaching method
prove to be
heart disease
medical treatment
recover from
medical care
go to university
go to college
main course
to some degree
academic year
general knowledge
in the field of
in competition with
training course
win a victory
in style
give a performance
perform a task
a mountain region
on the border
a large population
on the surface
survive on
have a conversation with
avoid eye contact
respond to
argue with
bus route
expand the market
replace A with B
follow the trend
night shift
compare A with B
conclude with
concentrate on
no doubt
in doubt
realise a dream
have an influence on
the cause of
have an effect on
side effect
benefit from
contribute to
have an impact on
a positive attitude
a negative answer
out of the ordinary
be unique to
hardly ever
not nearly
not particularly
not exactly
would rather
attitude towards
show respect for
in this respect
accept an offer
reject a plan
in support of
approve of
be to blame
be willing to do
make an attempt to do
manage to do
struggle with
struggle for
escape from
defend against
under attack
search for
in search of
arrange to do
prepare for
make a plan
plan to do
attend school
lead to
take the lead
divide into
conduct a survey
at war
World War II
in peace
make peace with
sentence structure
consist in
fill out a form
in the form of
on the whole
as a whole
a wide range of
range from A to B
of high quality
be available to
if necessary
as soon as possible
if possible
be familiar with
be familiar to
connect to
relate to
relationship between
depend on
associate A with B
separate A from B
belong to
combine A with B
be involved in
have a good journey|5
Journey to the West
privacy|4
contemporary art|8
ninety|13
signature
put emphasis on|2
keep off the grass|4
obstacle|2
tropical|10
anywhere else|4
traffic signal|21
endorse|4
profound|6
scholarship
knock at the door|7
knock over
qualification|2
merit|4
at the expense of|7
confuse|3
landlord|4
persist|5
participate in|15
jeans|3
as far as I am concerned|2
orientation|3
campus|10
solve a problem|5
at nine sharp|12
destination|4
go on a diet|13
a healthy diet
chemistry|3
bridge the gap|7
a generation gap
dancer|6
inherit|4
swimming pool
canvas|3
the finance department|14
pill
in comparison with|3
make a comparison
iron a shirt|17
taxi
decorate
turnover|2
attach importance to|6
the marketing department|5
a marketing strategy
drum
be tired of|36
fulfil|3
merger|13
urgent
with the assistance of|7
financial assistance
audit
on the decline|19
be guilty of|2
feel guilty about
snake|25
an independent variable|5
variable weather
exam
be capable of|16
pour into|4
towel|3
reveal a secret|12
sun hat|5
seventy|2
accordingly|14
deer
motivate|8
diminish
severe weather
airport bus|10
abandon a plan|5
explicit
printer|8
take a photo|2
on the coast|10
punish|4
seminar|5
trigger|4
accessible|3
under arrest|7
culture shock|14
lease|5
gain independence|8
ambitious
brave
prescription|12
soap|9
soap opera
thirteen|19
dilemma|14
feedback|4
elephant|16
make an appointment|4
have fun|6
for fun
isolated|8
a fundamental change|4
a national hero|4
ski|10
white snow|6
heavy snow
a heavy storm|6
license|20
supermarket|2
put on your coat|15
have breakfast|3
endure
equality|2
play a crucial role in|6
be crucial to
dull|5
a piece of bread|3
delighted|4
chef|14
a witness to|9
delegate|8
accountant|5
advertisement
gravity|11
be sufficient for
sufficient evidence
a permanent resident|8
celebrate the New Year|14
fancy|6
involvement in
lobby|17
ancestor|4
glad to meet you|2
save the planet
keep silent|4
thief|2
manipulate|6
pencil|7
look everywhere
commodity|2
metaphor|10
intervene
stamp|3
interface|5
preserve food
bee|7
suite|3
leave a tip|2
heart surgery|6
whale|10
a sad story
awkward|7
the Industrial Revolution|6
geography|2
allocate|3
optimistic|3
expose the truth|25
get into the habit of
break a bad habit
develop a habit
boss people around|6
purple|10
say hello to|2
hire a car|3
for hire
the unemployment rate|10
social interaction|5
mobile|8
mobile phone
a main dish|8
go fishing|5
zero
wolf
recipient
fork|2
Friday afternoon|4
play a vital role|3
boil|2
a serious illness|12
infrastructure
wool|4
trousers|4
mature|2
heating
central heating
online|10
ambulance|4
in sequence|6
compete with|7
deadline|3
world champion|7
withdraw money|4
withdraw from
fare|2
tolerate|3
for external use only|2
external pressure
prejudice|13
an ideal candidate|15
sock|19
write a poem|5
embarrassed|4
elaborate|5
vegetable market|4
a competitive price
a competitive edge
retire from|5
pillow|10
a close relative|15
transmit|4
warehouse|31
notable|25
climate change|5
emperor|19
virtual|5
virtual reality
compensate|7
proceed with|9
proceed to the next step
on Monday
from Monday to Friday
a pension fund
of great significance|6
fisherman|2
neglect|8
telescope
tell a joke|9
cope with
biology|5
predator|4
monitor progress|3
a computer monitor
beneficial|5
eliminate the possibility of|3
say cheese
clarify|16
art gallery|2
prey|2
ruler|2
conventional medicine|2
civilization
an advertising campaign|2
fall ill|3
interpret a dream|9
interpret for a visitor
terminal|13
on schedule|3
ahead of schedule
prohibit|3
thesis|8
fever|16
shy
deserve to win
deserve attention
fossil fuel|3
a piece of cake|8
make a cake
empirical|2
dismiss an idea|24
transform into
a social phenomenon|7
a natural phenomenon
too numerous to mention|3
receipt|15
contradiction|5
headache|2
prevail
be consistent with
be sensitive to|4
inherent|23
seventeen|3
chat|2
goat
notebook
stadium
cure|4
hunger|17
possess the ability to|6
a birthday gift|8
birthday cake
birthday card
happy birthday
birthday party
determined
TV drama|12
bargain|26
rigid|6
sofa|11
in the universe|2
monkey|3
be friendly to|14
good luck|11
bring good luck
persistent
creative writing|9
rocket|4
hot pot|2
eliminate poverty
live in poverty
enhance the quality of|3
grammar|3
in partnership with|9
generate electricity|5
air pollution|8
water pollution
vacation
embassy|9
wheat|5
be nervous about|4
accumulate|35
harvest|7
a rough estimate|8
substitute|6
in a whisper|23
anxiety about|14
on the agenda|2
set the agenda
all of a sudden|5
within the framework of|6
a legal framework
adjust to
undertake to finish on time|2
undertake research
full moon|5
a smooth flight|11
install software|19
suffer from depression|7
convince someone of|4
a new dimension
butterfly|7
supervise|7
furious|6
be remarkable for
negotiate with|6
an efficient way|5
energy-efficient
pronounce|6
raise money for charity|4
banana|12
spoon|2
dust the furniture|8
carbon dioxide|6
on an empty stomach|20
chemical reaction|15
vocabulary|6
give a presentation|19
bored|2
attain
light pink|3
pay the bill|5
exclude the possibility|9
an annual salary|15
an ear infection
delicious|18
cinema|4
to be honest|3
be honest with
assure someone of|3
sweet potato|4
sunny|6
renew|18
textbook|4
next-door neighbour|4
polite|4
analyse|5
cautious|2
a language barrier|6
August|6
coincide|4
volunteer to do
biography|3
subsequent to|5
temptation|8
radical reform|3
carrot|8
sweep the floor|23
a developing country|26
under guarantee|7
guarantee success
by bike|4
ride a bike
obey|11
greenhouse|12
official statistics|8
tiger|2
entrepreneur|8
presume
a comprehensive review|6
dictionary|3
occurrence|10
inventory|21
basketball|26
have a tendency to worry|2
ballet|18
a temporary solution|11
language laboratory
bus lane|20
rapid development|4
be suitable for|22
earthquake|4
intense pressure|5
intense competition
distinguish between right and wrong
undergraduate|12
be confident about|11
go to a concert|7
evaluate the effect of|12
a rough draft|18
draft a contract
be worried about|6
ferry
accurate information|9
to be accurate
ashamed|2
split the bill|13
go shopping|7
confront a problem|2
in the desert|9
a complicated situation
search a database|3
robot
go abroad|6
study abroad
fox
traffic jam|26
splendid
leak|29
speculate|6
on a tight budget|3
vivid|4
homework
subjective|3
export goods to Africa|2
frog|5
beyond the scope of|5
scope for improvement
inequality|19
a classic example|5
grape|6
the ultimate goal|9
graduate from|3
pizza|2
balcony|5
win a prize|2
first prize
a chance encounter|5
without delay|5
umbrella|4
push the button|12
waiter|3
attachment|4
foreign currency|7
adequate for
adequate sleep
shorts|20
spider|6
ask for permission|2
write an essay|2
have a preference for|3
in preference to
sweater|6
faculty member|14
get lost|5
goodbye
aisle
communicate with|2
energy consumption|11
a pattern of behaviour|42
pay the rent|22
for rent
English|6
pop music|5
passport|14
dirty clothes|5
toy car|3
toy bear
o'clock|2
adapt to
cleaner|3
hot chocolate|10
sustain an injury|2
sustain economic growth
steak|3
goose|44
ant|25
a digital camera|9
the digital age
biscuit|2
borrow from
a steady job|28
breakthrough|22
apologize
public expenditure|2
apple juice|26
fruit juice
dolphin|2
play a dominant role|9
resign from|6
learn to swim|6
vaccine|8
water conservation|9
sleeping pill|4
intellectual property|4
brand new|4
postpone
tutor|9
cooperate|12
launch a satellite|5
weather satellite
play table tennis|15
tennis court
mall
shopping mall
square metre|14
get a promotion|7
sales promotion
yield to|3
a presentation ceremony|18
opening ceremony
the Spring Festival|3
music festival
Spring Festival
be vulnerable to
cough
an incentive to study
exceed the speed limit|21
cultivate|5
translate into|4
fairy tale|11
sustainable
jealous|6
gradual|18
the Palace Museum
the Summer Palace
be desperate for|14
peach|15
enclose|3
give a lecture|5
aggressive behaviour|15
candy|2
a recipe for
play the guitar|18
mutual understanding|15
a mutual friend
washing machine|5
nature reserve|12
reserve a table
coherent|2
the animal kingdom|21
play a prominent role|7
playground|6
exaggerate
gain an insight into|12
computer mouse|10
a severe punishment|7
genuine leather|14
genuine concern
inhibit|2
rude
be innocent of|14
terminate|7
a joint venture|3
laundry|4
tariff|6
dentist|2
seize an opportunity|24
seize the chance
undergo an operation
undergo training
the highlight of the trip|2
zoo|3
wander around|14
drought|8
computer virus|18
dinosaur|9
lend to|2
lend a hand
slogan
appraisal|14
hobby|30
be modest about|3
referee|5
cherry|10
with enthusiasm|17
enthusiasm for
pop singer|22
scarf|8
lazy
be anxious about
be anxious to do
an inevitable result|11
cotton clothes|4
no parking|17
parking space
summarize
an adventure story|11
be curious about|29
a grain of sand|46
green pepper|23
salt and pepper
a major shareholder|29
to be precise|4
be grateful for|17
be grateful to
go running|22
a controversial issue|4
overlook the sea
overlook a mistake
strawberry|4
recycle
school uniform|2
in uniform
dessert|3
uncle and aunt|16
voyage|23
tackle a problem|11
fishing tackle
pen friend|14
a strong competitor|7
utility bill|6
charge the battery|5
distributor|15
be strict with|27
float on water|5
devote time to|3
nationality|3
data processing|14
brush your hair|6
a detective novel|5
test a hypothesis|3
put forward a hypothesis
excuse me|26
alarm clock|16
visa
paradox|2
in reverse order|9
reverse a car
be convinced that|15
import and export|8
pay a deposit|13
departure time|21
cultural heritage|31
pedestrian
a bowl of rice|6
a bag of rice
racial discrimination|9
discrimination against
play the piano|3
a major supplier
ambiguous|4
internet
under repair|3
a reliable source|32
reliable information
greet with a smile|6
integrate into|5
integrate theory with practice
wedding reception|13
a new recruit|16
make a mess|20
in a mess
do harm to|12
marathon
cultural diversity|34
a diversity of
suspend from|5
contradict|9
quotation|5
tourist attraction|4
violin|7
reunion|12
take a shower|8
modify a plan|21
hand in an assignment|2
rubbish|12
elevator|6
pet shop|24
pet dog
a lack of motivation|9
corn oil|15
abundant|13
feasible|6
website|24
birth certificate|7
in essence|3
of the essence
chess|2
freight|21
be generous to|3
energetic
the Silk Road|25
orange juice|16
the Temple of Heaven|5
be identical to|15
retail price|7
a retail store
disagree with
make an outline|9
wholesale|7
make a reservation|11
a new immigrant|2
conventional wisdom|9
frustrated|3
exclusive of|7
an exclusive interview
fridge|12
keep a diary|7
be upset about|17
hesitate to ask for help|23
hesitate about
a market segment|3
fruit salad|2
selfish|13
reach a consensus|8
decline an invitation|5
egg sandwich|7
compliment|14
ecology|6
a subtle difference|10
chicken soup|15
vegetable soup
tomato soup
a bowl of soup
solar energy|16
the solar system
luggage|5
mentor|2
desk lamp|23
litter|3
scenery|22
a flexible schedule|12
meet the criteria|6
criteria for selection
make a withdrawal|8
in summary|16
a brief summary
superficial|21
be disappointed with|17
be satisfied with|7
sincerely|57
bad publicity|5
be reluctant to leave|29
a strong correlation|4
correlation between
out of tune|11
at random|27
a random sample
computer hardware|3
a legitimate reason|8
wildlife conservation|13
wildlife park
fold up|2
endangered|4
apple pie|7
kite|18
transcript
shipment|18
artificial light|4
an artificial smile
algorithm|6
be excited about|7
favourite|2
relieved
go to the toilet|25
at a discount|8
glue|63
sponsor an event
chore|5
facilitate communication|30
emphasise the need for
a realistic goal|3
sincere|4
customer loyalty|9
a loyalty card
paperwork|3
lemon tea|25
fill in a questionnaire|3
lion dance|19
masterpiece|59
hunt for|13
come to the rescue|50
increase productivity|24
ecosystem|23
a valid reason|10
a man of integrity|9
academic integrity
cabbage|3
warranty|7
a strong accent|49
feel lonely|14
pear|16
pursue happiness|2
exhausted|5
prevalent
awesome|18
mum and dad|31
ancient China|17
in China
a china cup
a ten percent discount|5
tidy|2
a year-end bonus|16
indifferent|4
contaminate|3
stimulate the economy|4
stimulate interest
fry|7
conceive of|8
technological innovation|12
in praise of|6
baggage|32
protect privacy|5
folder|12
an obstacle to|20
practise|6
endorse a product|43
a profound effect|7
win a scholarship|2
on merit|14
confuse A with B|13
turtle|3
volcano|9
persist in|7
vacancy|5
orientation week|20
live on campus|21
campus life
examiner|7
terminology|9
tourist destination|11
fertilizer|34
coupon
inherit a fortune|36
bankrupt
go swimming|2
a defence mechanism|58
take a taxi|11
taxi driver
decorate with|2
staff turnover|6
intersection|3
skate|48
citation|2
fulfil a promise|6
souvenir|5
outgoing|9
a merger with|12
an urgent message|4
in urgent need of
misunderstand|7
carry out an audit|4
take an exam|54
pass an exam
fail an exam
bath towel|27
grey|16
act accordingly|22
diminish in value|11
moonlight|8
be explicit about|3
a colour printer|13
stubborn
punish someone for|21
pull the trigger|22
trigger an alarm
accessible to|10
sign a lease|57
an ambitious plan|5
as brave as a lion|7
a bar of soap|48
exposure to sunlight|16
emergency exit|3
in a dilemma|9
a moral dilemma
give feedback|6
customer feedback
feel isolated|29
be isolated from
unanimous|114
endure pain|4
gender equality|2
dialect|8
commute|3
scissors|26
be delighted to do|10
delegate a task|21
put up an advertisement|10
fancy dress|72
manipulate public opinion|57
a sharp pencil|19
pencil case
jet lag|5
intervene in|35
a user interface|18
as busy as a bee|26
overtime|10
blue whale|11
feel awkward|12
an awkward question
allocate time to|19
be optimistic about|5
dynasty|4
porcelain|22
globalization|25
glacier|18
a mobile device|19
a mobile library
below zero|13
knife and fork|10
lantern|15
subway|13
transport infrastructure|5
a ball of wool|4
a pair of trousers|12
a mature student|5
online marketing|11
an online survey
an online questionnaire
go online
online class
call an ambulance|7
extend a deadline|39
meet a deadline
miss a deadline
bus fare|12
prejudice against|23
windy|16
dizzy|41
backup|3
feel embarrassed
elaborate on|3
transmit a signal|33
transmit data
be notable for|76
allergy|19
paper cutting|22
the art of paper cutting
compensate for|41
neglect to lock the door|49
look through a telescope
marine biology|23
be beneficial to|18
vegetarian|37
clarify a point|4
prey on|7
astronaut|20
terminal building|35
have a fever|56
extinct|8
humorous|6
renewable|12
pessimistic|2
empirical research|5
empirical evidence
roommate|34
ask for a receipt|13
acknowledge receipt of
in contradiction to|12
have a headache|4
prevail over|2
justice will prevail
be inherent in|40
have a chat|5
a cure for|17
a hunger for|36
be determined to do|11
bargain with|40
rigid control|9
freshman|17
bandage|9
dragon boat|12
dragon dance
Monkey King|5
classmate|4
launch a rocket|45
neighbourhood|4
tram|8
prohibit someone from smoking|4
on vacation|22
rubber band|40
click on a link|16
accumulate experience|28
accumulate wealth
a good harvest|10
a substitute for sugar|25
a substitute teacher
cucumber|14
rainy|19
a balanced diet|108
shampoo|56
workload|15
milestone|11
thick fog|30
a large vocabulary|32
be bored with|24
attain a goal|2
hamburger|3
delicious food|64
password|3
go to the cinema|3
a sunny day|13
be polite to|43
be cautious about|13
coincide with|18
canteen|6
resist temptation|27
obey the law|111
the greenhouse effect|13
a successful entrepreneur|35
presume to give advice
higher education|11
a common occurrence|29
take inventory|50
invoice|17
play basketball|29
the ultimate in luxury|51
be opposed to|27
spicy|7
a strong earthquake|7
be badly injured|13
the ozone layer|5
an undergraduate degree|13
by ferry|70
adjourn|16
be ashamed of|7
cloudy|38
thirsty|128
a gas leak|14
speculate about|6
do homework|4
aging|15
social inequality|37
pharmacy|21
pronunciation|66
send an attachment|33
Mid-Autumn Festival|69
say goodbye|27
say goodbye to
aisle seat
arouse controversy|82
refund|48
English name|8
study English
in English
speak English
in plain English
detergent|15
renew a passport|11
a valid passport
six o'clock|20
twelve o'clock
seven o'clock
at eight o'clock
be perceived as|8
read aloud|45
hanger|104
make a breakthrough|97
apologize for
apologize to
snowy|82
bookshop|49
a private tutor|33
cooperate with|15
have a cough|83
cultivate the land|37
housekeeping|19
sustainable development|19
be jealous of|10
enrol|26
thermometer|15
automation|7
a subjective judgement|19
a coherent argument|71
resilience|26
cheers|26
logistics
exaggerate the problem|5
the Roman Empire|41
inhibit growth|23
be rude to|5
terminate a contract|24
do the laundry|5
go to the dentist|15
a severe drought|44
elective|17
an advertising slogan|14
dormitory|6
performance appraisal|9
firework|17
cherry tree|40
blackboard|17
red scarf|61
a flat tyre|11
to summarize|37
backpack|19
sore throat|91
an ice cream cone|120
microwave oven|46
intern|4
strawberry jam|22
for dessert|2
noodle|28
appetizer|12
marital status|22
memorize|67
a sole distributor|9
cashier|28
worse|91
apply for a visa|13
go skiing|78
pedestrian crossing|33
an ambiguous statement|19
on the internet|2
a smiling face|6
teamwork|17
synonym|15
interviewee|58
run a marathon|17
mango|25
fluency|53
play the violin|6
reunion dinner|25
fitting room|10
crayon|42
take out the rubbish
take the elevator|10
be abundant in|78
abundant evidence
polar bear
a feasible plan|9
visit a website|38
go climbing|3
play chess|4
Chinese chess
be exposed to|9
volleyball|13
a freight train|4
air freight
plough|57
facial expression|12
semester|27
a wholesale market|26
be restricted to|12
be frustrated with|26
marine ecology|164
paraphrase|7
a piece of luggage|44
drop litter|16
toothbrush|84
a superficial wound|32
experimenter|77
resign oneself to|20
abandon oneself to
contradict oneself
devote oneself to
distinguish oneself
occupy oneself
restrict oneself to
introduce oneself
Yours sincerely|33
toothpaste|133
endangered species|8
an endangered species
zebra
fly a kite|23
maths|3
be ready for shipment|19
a search algorithm|7
favourite subject|29
a lifelong friendship|20
fried rice|33
fried chicken
fried egg
fasten your seat belt|7
panda|43
biodiversity|45
rubbish bin|55
recycling bin
a sincere apology|27
do the paperwork|24
postman|28
deforestation|34
considerate|138
Chinese cabbage|103
under warranty|7
kangaroo|83
be prevalent among|44
a multinational corporation|51
tidy up|80
painkiller|17
be indifferent to|2
baggage claim|67
hand baggage
create a folder|13
perseverance|58
sea turtle|70
an active volcano|9
fill a vacancy|19
confirm a booking|41
legal terminology|16
chairperson|3
cola|67
go bankrupt|48
furnished|22
a citation from a book|107
souvenir shop|21
an outgoing person|9
fancy doing|89
spend time doing
practise doing
suggest doing
finish doing
stop doing
start doing
keep doing
remember doing
forget doing
without doing
imagine doing
consider doing
appreciate doing
avoid doing
boarding pass
grey hair|60
in the moonlight|50
quotation marks|102
reuse|2
timeline|264
a unanimous vote|105
the Pacific Ocean|56
a pair of scissors|4
be occupied with|30
be suspended from school|5
giraffe|117
badminton|19
overwhelmed|31
suffer from jet lag|58
dumpling|75
work overtime|79
genetically modified food|53
charger|5
checkout|51
blue and white porcelain|36
urbanization|24
economic globalization|47
consulate|107
homesick|5
the Lantern Festival|9
by subway|7
subway station
tropical rainforest|50
a backup plan|246
food allergy|238
an allergy to
roast beef|361
become extinct|90
renewable energy|23
be pessimistic about|3
adapter|226
watermelon|194
in the neighbourhood|27
by tram|17
please find enclosed|92
a carbon footprint|83
rainy season|55
a heavy workload|246
reach a milestone|14
a certified accountant|7
unless otherwise stated|52
teddy bear|6
enter a password|131
willpower|78
a staff canteen|36
calligraphy|47
plagiarism|121
air conditioner|60
issue an invoice|89
rest assured|60
surf the internet|39
procrastination|178
adjourn until|21
in ancient times|167
several times
three times
encryption|37
set off fireworks|8
an aging population|69
roughly speaking|54
be evenly distributed|170
contaminated water|40
toothache|166
boiled water|96
boiled egg
takeaway|3
get a refund|20
enrol in a course|951
office automation|37
eraser|170
a logistics company|130
soy sauce|333
elective course|42
a student dormitory|68
on the blackboard|182
work as an intern|565
processed food|125
Beijing Opera|97
Beijing roast duck
get worse|36
an illustrated book|14
the spirit of teamwork|169
brainstorm|37
beach volleyball|73
the spring semester|23
zebra crossing|186
maths teacher|6
baby panda|37
giant panda
protect biodiversity|5
a spoonful of honey|17
PE|13
be considerate of|34
five yuan|23
flatmate|139
fully furnished|32
be strictly prohibited|19
the Tang Dynasty
be presumed innocent|39
is|52
make dumplings|30
play badminton|6
well preserved|6
the process of urbanization|33
be flooded with|5
feel homesick|12
go skating|59
a runny nose|44
be filled to capacity|21
practise calligraphy|22
get dressed|26
overcome procrastination|2
data encryption|5
reinforced concrete|10
have a toothache|5
the younger generation|6
expiry date|17
be excluded from
a pair of chopsticks|18
be postponed until
chopstick|4
a brainstorming session|26
be taken out of context|17
as indicated above|2
be adapted from|3
be possessed of
well done|3
make oneself understood|4
PE class|15
PE teacher
be allowed to|11
ethnic minorities|3
honesty is the best policy|8
it is evident that
there is
my name is
class is over
every two weeks|2
go backpacking
water the flowers
be promoted to manager
the Yangtze River
customs|162
groceries
inbox
minutes
email
mooncake
schoolbag
are
go through customs
customs officer
keep one's balance
driver's license
master's thesis
tuition fees
office hours
update one's resume
no vacancies
academic qualifications
take the minutes
travel expenses
fixed assets
assets and liabilities
raise funds
target customers
allocate resources
leadership skills
supervise students
import cars from Germany
impose tariffs on
commodity prices
keep things in perspective
research findings
alter one's plans
compensate workers for injuries
be confronted with
cultivate good habits
distribute leaflets
it emerges that
encounter difficulties
enhance one's ability
exceed expectations
exploit natural resources
exploit workers
extend one's thanks to
fulfil one's duty
as the name implies
impose one's views on others
justify one's decision
the end justifies the means
maintain one's balance
neglect one's duties
it occurs to me that
pursue one's dream
speculate in shares
the local authorities
trade barriers
set boundaries
push the boundaries of
under no circumstances
in certain circumstances
commitment to one's work
electronic components
take the consequences
for decades
three dimensions
carbon emissions
follow the guidelines
have implications for
tax incentives
on one's own initiative
intelligence services
good intentions
at regular intervals
the latest issue
merits and faults
overcome obstacles
equal opportunities
reach one's full potential
potential customers
job prospects
natural resources
human resources
a sequence of events
diverse cultures
daily essentials
identical twins
internal organs
internal affairs
with a few notable exceptions
persistent efforts
subsequent events
vital signs
two years hence
invade someone's privacy
greenhouse gases
burn fossil fuels
be shy with strangers
make friends with
talk to strangers
win someone's trust
morning exercises
hurt someone's feelings
do the chores
do the dishes
French fries
take turns
no littering
by email
email address
local customs
Chinese characters
play the drums
follow the rules
school rules
as follows
break the rules
review lessons
memorize words
grammar rules
try one's best
change one's mind
grow vegetables
had better
send an email
best wishes
the wonders of the world
make up one's mind
be made of wood
leather shoes
Tian'anmen Square
fallen leaves
sunflower seeds
plant trees
water the plants
four seasons
ten minutes
eleven years old
fifteen minutes
twenty minutes
thirty days
hundreds of
thousands of
millions of
Father's Day
Mother's Day
Children's Day
big eyes
eye exercises
brush your teeth
bird's nest
potato chips
beef noodles
a box of biscuits
a pair of glasses
three meals a day
a bowl of noodles
new words
in other words
pack my schoolbag
play cards
wear glasses
a pair of shoes
sports shoes
a pair of socks
a pair of gloves
many things
white clouds
dry your hands
April Fool's Day
it's time to
years old
do sports
sports day
play games
collect stamps
wash the dishes
can't wait
make friends
let's go
I'm afraid so
all kinds of
what's new
traffic lights
what's wrong
between classes
here you are
how are you
that's all right
these days
in those days
there are
dairy products
at all costs
pay taxes
observe the rules
social skills
grow crops
Greek myths
living creatures
compared with
in the 21st century
ancient civilizations
table of contents
sports complex
the United Nations`;

/**
 * The running number starts at 0, so the first line, "the", which has no gap of its own, gets 1,
 * then "be" gets 2 and "and" gets 3. It has to stand above the export: the initializer below runs
 * while the module is loading, and a let that is read before its declaration throws. It isn't
 * exported and is changed only in the map callback; once the list is built it holds the number of
 * the last word.
 */
let wid = 0;
/**
 * Built once, when the module is first loaded. Template literals turn CRLF into LF, so splitting
 * at "\n" works however the file is saved. Lines depend on those before them: adding or dropping
 * one shifts all later numbers unless the next gap is adapted. Dropping "privacy|4" means
 * "contemporary art|8" has to become "contemporary art|12"; putting a word two numbers ahead of
 * "privacy" means giving the new line "|2" and "privacy" "|2" as well. The readonly types bind at
 * compile time only, and nothing freezes the array.
 */
export const MOCK_WORD_TUPLES: readonly (readonly [wid: number, word: string])[] = WORDS.split('\n').map((line) => {
  // "privacy|4" gives the word "privacy" and the gap "4", while "signature" has no second part and
  // takes the default "1", which is why most neighbours need no bar. The default for word is there
  // for the type: split returns at least one part, so it isn't used even on a blank line. Such a
  // line would still become an entry with an empty word and use up a number. Nothing is trimmed,
  // so a space before the bar would stay in the word, and text after a second bar would be
  // dropped.
  const [word = '', gap = '1'] = line.split('|');
  // map visits the lines from first to last, and the sum relies on that. If "have a good journey"
  // has the number n, then "Journey to the West" gets n + 1, "privacy" n + 5, "contemporary art" n
  // + 13, "ninety" n + 26 and "signature" n + 27. The gap is text and has to be converted before
  // it is added. A bar with nothing behind it converts to 0 and would repeat the previous number;
  // a gap that isn't a number gives NaN, and every later number would be NaN too.
  wid += Number(gap);
  // The number comes first, as in the Pick type of wordLists.ts; the annotation on the export
  // makes the compiler check this literal as a pair in that order. The current value of wid goes
  // into the pair, so later additions don't change entries already made. These are pairs and not
  // the objects with wid and word that getWordSuggestions reads, so they would have to be mapped
  // before they could be searched there.
  return [wid, word];
});
